using pos_judge_svr;

namespace Mochuan.Client.Features.Ai;

/// <summary>A user's playing style: six scores from 60 to 100, and the model player who is most alike.</summary>
public sealed record ChessStyleTestData(long uid, string name, QiFengData qiFengData, QiFengMouldInfo qiFengMouldInfo, QiFengShareInfo qiFengShareInfo)
{
    public bool DataIsMine => uid == UserInfoData.Inst.Self.uid;
}
