using Mochuan.Client.Features.Chat;

namespace Mochuan.Client.Features.Ai;

/// <summary>Where the chat's helpers had the question about the AI's points.</summary>
public static class PointsQuestion
{
    extension(QivChatHelp)
    {
        public static void GoOrLenTask(int type, Action<bool>? callBack = null) => AiPrompts.GoOrLenTask(type, callBack);
    }
}
