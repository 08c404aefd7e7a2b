/*
 * Uploads one picture and follows it to a board or a failure. CountDown and Submit start together,
 * so the upload already runs while the user watches the seconds. Receive waits for both the
 * upload's reply and the countdown, then Poll asks until there is a final result. Every way out
 * goes through End.
 */
using static Mochuan.Rules.Model.RecognitionResult;

namespace Mochuan.Client.Features.Ai;

/// <summary>One picture on its way: sent while a countdown runs, then asked after each second. It ends once, and its object with it.</summary>
/// <param name="counted">Takes the seconds that the countdown has left, down to 0.</param>
/// <param name="ended">Takes the board too, where there is one.</param>
sealed class RecognitionAttempt(byte[] picture, int size, Action<int> counted, Action<RecognitionResult, RecognisedBoard?> ended) : Component
{
    /// <summary>
    /// Completed once, when the count reaches 0. After a cut at 2 seconds left, the tick already
    /// waiting calls CountDown(1), which returns at once because the task is complete.
    /// </summary>
    readonly TaskCompletionSource<bool> countdown = new();

    static GameUrlConfigManager Limits => GameUrlConfigManager.Inst;

    /// <summary>Cuts the countdown short.</summary>
    public void ImmediatelyUploadPicture() => CountDown(0);

    protected override void OnCreated()
    {
        CountDown(Limits.ShowScanPageCountdown);
        Submit();
    }

    void CountDown(int seconds)
    {
        if (countdown.Task.IsCompleted)
            return;
        counted(seconds);
        if (seconds > 0)
            Delay(1, () => CountDown(seconds - 1));
        else
            countdown.SetResult(true);
    }

    async void Submit()
    {
        // This limit covers the upload alone and is stopped as soon as the call returns; the
        // recognition gets its own limit in Receive.
        var limit = Delay(Limits.UploadPictureTimeout, () => End(UploadPictureTimeout));
        var answer = await PhotoCommand.UploadPicture(picture, size).For(this);
        limit.Stop();
        if (answer is { } reply)
            Delay(reply.GetJsonInt("ReRequest"), () => Receive((RecognitionResult)reply.GetJsonInt("result"), reply.GetJsonString("Reserve")));
        else
            End(UploadPictureFailed);
    }

    async void Receive(RecognitionResult result, string reserve)
    {
        // A refusal by the service is also held back until the countdown is over, whereas a failed
        // upload ends the attempt at once.
        await countdown.Task.For(this);
        if (result != Success)
        {
            End(result);
            return;
        }
        // One limit for all polls together. It is what ends the repeated asking in Poll if the
        // result never comes.
        Delay(Limits.ServerProcessingTimeout, () => End(ServerProcessingTimeout));
        Poll(reserve);
    }

    async void Poll(string reserve)
    {
        if (await PhotoCommand.GetRecognitionResult(reserve).For(this) is not { } reply)
        {
            End(ServerProcessingFailed);
            return;
        }
        var result = (RecognitionResult)reply.GetJsonInt("result");
        // These two results count as "not ready yet" and lead to another question a second later.
        if (result is ServerFileNotExist or CurlTimeout)
            Delay(1, () => Poll(reserve));
        else if (result != Success)
            End(result);
        else if (reply.GetJsonInt("Recognition") == 0 && RecognisedBoard.Parse(reply.GetJsonString("QiChuan"), size) is { } board)
            End(Success, board);
        else
            End(ServerProcessingFailed);
    }

    void End(RecognitionResult result, RecognisedBoard? board = null)
    {
        // Timers and replies may both get here; the first one wins and later calls do nothing. The
        // object is destroyed before the callback runs, so the receiver can start a new attempt
        // from it.
        if (IsGone)
            return;
        Log.Info($"Photo recognition of {picture.Length / 1024} KB ended with {(int)result}");
        Object.Destroy();
        ended(result, board);
    }
}
