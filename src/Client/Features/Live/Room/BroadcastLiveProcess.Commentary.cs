using proto.game;
using SetPiece = Mochuan.Rules.Model.SetPiece;

namespace Mochuan.Client.Features.Live;

/// <summary>What commentators and the AI say about the moves.</summary>
public static partial class BroadcastLiveProcess
{
    const int ChatBranch = 2;

    static void AddComment(AddCommentNotify notice) => Record.AddCommentEx(
        notice.comment ?? "",
        notice.rich_comment is { } rich ? SP_RichComment.fromProto(rich) : null,
        (SetPieceType)(notice.set_piece_type ?? 0),
        notice.round ?? 0);

    static void AddVariation(AddRefBranchNotify notice)
    {
        if (notice is not { branch_type: (SetPieceData.NormalBranch or ChatBranch) and { } type, set_piece_branch: { } sent })
            return;
        var branch = new Rules.Model.SetPieceBranch();
        branch.fromProto(sent);
        Record.AddBranch(sent.start_round ?? 0, branch, type, notice.branch_num ?? 0);
    }

    static void SetWinRate(UpdateOrlenWinRateNotify notice)
    {
        double? lead = double.TryParse(notice.score, NumberStyles.Float, CultureInfo.InvariantCulture, out var score) && double.IsFinite(score) ? score : null;
        var percent = Math.Round((notice.black_win_rate ?? 0) / 10.0) / 10;
        Data.SetEachRoundBlackWinRate(
            notice.round ?? 0, (StoneColor)(notice.first_pos_color ?? 0), percent, lead, notice.orlen_recommends.ConvertAll(Recommended));
        Data.SetOrLenRateThreshold(
            notice.you_xiu_percent_threshold ?? 0, notice.liang_hao_percent_threshold ?? 0, notice.bu_jia_percent_threshold ?? 0);
    }

    static SetPiece Recommended(OrlenRecommendPos move) => new(move.x ?? 0, move.y ?? 0, (StoneColor)move.color)
    {
        type = move.flag switch
        {
            StoneMoveFlag.E_NOMAL_MOVE => SetPieceType.SPT_NORMAL,
            StoneMoveFlag.E_PASS => SetPieceType.SPT_PASS,
            _ => SetPieceType.SPT_BM,
        },
    };
}
