namespace Mochuan.Client.Features.Guess;

public sealed partial class MyGuessListDataManager
{
    /// <summary>Whether the user backs anybody in a room, and whom in the latest stage.</summary>
    public bool GetSupportBlackInRoom(int svrType, int svrId, int roomid, out bool supportBlack)
    {
        var latest = CurrentGuessList.Where(each => each.Room == (svrType, svrId, roomid)).MaxBy(each => each.stage);
        supportBlack = latest?.supportblack == true;
        return latest is not null;
    }
}
