using proto.game_ldvs_record;
using static proto.game_ldvs_record.LDVSGameMessageID;

namespace Mochuan.Client.Features.Lad;

public static partial class GameLdvsRecordCommand
{
    /// <summary>The longer form of the report, which shares its message id.</summary>
    public static Question<FinishExerciseResponse> FinishExerciseRequest(Component owner, QuestionInfo problem, int result) =>
        Ask<FinishExerciseRequest, FinishExerciseResponse>(
            owner, LDVS_ANSWER, new() { eid = (int?)problem.eid, uid = UserInfoData.Inst.Self.uid, answer_result = result });
}
