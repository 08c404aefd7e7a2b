using proto.game_ldvs;
using static proto.game_ldvs.LDVSGameMessageID;

namespace Mochuan.Client.Features.Lad;

public static partial class ZadaruvQustionGameSvrCommand
{
    /// <summary>For a room that follows single moves. Its reply changes nothing, since answers are judged here.</summary>
    public static void SetPieceRequest(SetPieceRequest move) => Send(LDVS_SET_PIECE, move, ChannelMgr.Unanswered);
}
