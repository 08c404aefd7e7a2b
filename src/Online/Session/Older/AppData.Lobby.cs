namespace Mochuan.Online;

/// <summary>The opened record and the user by their older names, and what the older lobby has said.</summary>
public sealed partial class AppData
{
    public string m_strChessName => Record.Path;

    public PCChessBookPlayerInfo pcChessbookPlayerInfo => Record.Players;

    public int chessGameType => Record.GameType;

    public int chessRoomType => Record.RoomType;

    public int Chess_Recoder_Result => Record.Result;

    public int OrlenJingjie => Record.Review;

    public bool IsFupan => Record.IsFupan;

    /// <summary>File name of the picture captured last for sharing.</summary>
    public string snsName { get; set; } = "";

    /// <summary>The player who was looked at last.</summary>
    public PlayerDataVO CheckUserInfo { get; private set; } = new();

    public uint PCUid => UserInfoData.Inst.Self.uid;

    public void AddCheckPCUserInfo(MsgCGIChessPlayerInfo player) => CheckUserInfo = PlayerDataVO.From(player);

    public void AddCheckMobileUserInfo(T2UMsgPersonInfo player) => CheckUserInfo = CheckUserInfo.With(player);
}
