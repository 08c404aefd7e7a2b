/*
 * Asks after several tasks in a single message for the signed-in user, and leaves awaiting the
 * returned Question to the caller.
 */
using proto.task;
using static proto.task.TASK_MSG_ID;

namespace Mochuan.Client.Features.Tasks;

/// <summary>Several tasks at a time.</summary>
public static partial class TaskService
{
    public static Question<FetchMultTaskCurStatusResponse> RequestMultTaskList(Component owner, IEnumerable<long> tids)
    {
        var request = new FetchMultTaskCurStatusRequest { uid = (int)Uid, language = Language };
        // Ids go in as given, in order and with duplicates.
        request.tids.AddRange(tids);
        return Ask<FetchMultTaskCurStatusRequest, FetchMultTaskCurStatusResponse>(owner, MTID_FETCH_MULT_TASK_CUR_STATUS, request);
    }
}
