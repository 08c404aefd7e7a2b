namespace Mochuan.Online;

/// <summary>A stored record opened for viewing. Moves may be tried from any position; the record itself stays as it was.</summary>
public sealed partial class ChessbookRoom : LocalRoom
{
    /// <summary>No server has a room for it.</summary>
    public override int no => -1;
}
