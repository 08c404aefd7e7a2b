namespace Mochuan.Rules.Model;

/// <summary>A part of a game record that can be copied whole: the copy shares nothing that can change with its source.</summary>
public abstract class CloneObject
{
    public abstract CloneObject Clone();
}
