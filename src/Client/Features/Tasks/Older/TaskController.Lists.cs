/*
 * Fetches the state of several tasks in one request; without a reply an empty list is passed on.
 */
namespace Mochuan.Client.Features.Tasks;

/// <summary>Several tasks at a time.</summary>
public sealed partial class TaskController
{
    public async void RequestMultTaskList(IEnumerable<long> tids) =>
        UpdateMultCurTaskInfo((await TaskService.RequestMultTaskList(this, tids).Quietly()).Reply?.task_info ?? []);
}
