namespace Mochuan.Online.Web;

/// <summary>What was exchanged with the platform's native kit while that sent the client's web requests.</summary>
public static partial class VSDKMessage
{
    public enum HttpRequestType
    {
        POST,
        GET,
    }

    /// <summary>A request; path and body stand in buffers that zeros fill up.</summary>
    public sealed record U2VMsgCGIReq(int cmdId, int subcmdId, byte[] cgi, byte[]? pData, int nDataLen, HttpRequestType httpRequestType)
    {
        /// <summary>Of a support post only.</summary>
        public long createTime { get; init; }
    }

    /// <summary>A complaint to the game masters.</summary>
    public sealed record U2VCGICallGM(
        long srcuin, string srcnick, string srcheadurl, long dstuin, string dstnick, string dstheadurl,
        string openid, string openkey, int accounttype, int client, string reason, string dirtywords,
        int svrid, int roomid, int tableid, string gametag, int boardsize, int srccolor, int dstcolr);

    /// <summary>A post to the community's support.</summary>
    public sealed record BeeSupport(
        string t, string commentId, string author, long createTime, string title, string content,
        string GameVersion, string DeviceName, string APNTypeStr, string Platform, string uin, string LandType, string SystemVersion);

    /// <summary>The reply to a registration, a name check or a report of the guide's progress.</summary>
    public sealed record MsgCGIResult(int result, string resultstr, uint uin);

    public sealed record Msg_CGI_RSO_CallGM(int result, string resultstr, uint uin, uint time, uint resultid, string errormsg);

    public sealed record MsgCGICheckRegisterInfo(
        int ret, string resultstr, uint uin, uint uid, string name, string enlishname,
        int country, int faceid, int gender, long registertime, uint gameuin, string sign, string openid);

    public sealed record MsgCGISelectDan(int result, int QiLi, int Dan);

    /// <summary>The reply to giving or taking a gift of coins; what it does not name is 0.</summary>
    public sealed record MsgCGIRevDonner(int result, string resultstr, int LeftNum, long Donner, long SelfDonner);

    public sealed record MsgCGIMsgBox(int result, string resultstr, int Ret, int LeftNum, MsgInfo[] msginfolist);

    public sealed record MsgInfo(
        int MsgID, int MsgType, int MsgState, string Sketch, string SketchURL, string Uin, string NickName, string NickNameURL,
        string MsgContext, string MsgContextURL, string Time, string Button, string ButtonURL);

    public sealed record MsgCGIBestRank(
        int result, string resultstr, uint uin, int rankid, int rankstart, int ranknum, int ranktotalnum,
        int myrank, string mynick, string mypicurl, int mygamenum, long myvalue, string myextinfo,
        int previousrank, int previousgamenum, long previousvalue, RankInfo[] msginfolist);

    public sealed record RankInfo(string nick, string picurl, long value, int rank, uint uin, int accounttype, int clienttype, int vip, int gamecenter);

    /// <summary>A judged position: a character for each of 19 by 19 points, and what both sides have.</summary>
    public sealed record V2UMsgJudgement(
        byte[] szStatusString, float fKomi, int blackPoints, int whitePoints, int blackCaptures, int whiteCaptures,
        int boardSize = BoardSize.BS_MAX, byte[]? szTransparent = null);

    /// <summary>The winner is 1 for black, 2 for white and 0 for nobody.</summary>
    public sealed record CGIJudgeSituation(V2UMsgJudgement judgement, char[,] result, string strTransparent, int iWinner, float iWinnerPoint);
}
