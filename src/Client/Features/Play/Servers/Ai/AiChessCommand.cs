using proto.ai_svr;

namespace Mochuan.Client.Features.Play;

/// <summary>What the client asks of the service's AI opponents.</summary>
public static class AiChessCommand
{
    /// <summary>Which grades the AI plays at.</summary>
    public static Question<GetAiGradeGfgResponse> GetAiGradeCfg(Component owner, ChessRule rule) =>
        ChannelMgr.Inst.Ask<GetAiGradeGfgRequest, GetAiGradeGfgResponse>(
            owner, (int)ClientMessageID.GET_AI_GRADE_CFG, new() { rule = (int)rule }, ServerType.AI_SVR);

    /// <summary>How many games are left today.</summary>
    public static void GetAgainstAiPrivilegeInfo() => Send(ClientMessageID.GET_AGAINST_AI_PRIVILEGE_INFO, new GetAgainstAiPrivilegeInfoRequest
    {
        uid = UserInfoData.Inst.Self.uid,
        language = (EnumGoodsLanguage)LanguageLoader.GetSeverDefineLanguageCode(),
        area_code = LanguageLoader.GetRegion(),
        channel = UtilityTools.CurChannelId.ToString(CultureInfo.InvariantCulture),
    });

    /// <summary>Begins a game against the AI; while one is being begun, further requests are dropped.</summary>
    /// <param name="color">0 by lot, 1 black, 2 white.</param>
    /// <param name="handicap">0 none, 1 the first move without komi, otherwise that many stones.</param>
    /// <param name="fromMiddleGame">The opening has been played already.</param>
    public static void PlayAgainstAiByGrade(int grade, int boardSize, int color, int handicap, ChessRule rule, bool fromMiddleGame) =>
        AiChessService.Inst.Begin(new PlayAgainstAiByGradeRequest
        {
            uid = UserInfoData.Inst.Self.uid,
            grade = grade,
            broad_size = boardSize,
            color = color,
            handicap = handicap,
            rule = (int)rule,
            half = fromMiddleGame ? 1 : 0,
            language = (EnumGoodsLanguage)LanguageLoader.GetSeverDefineLanguageCode(),
            area_code = LanguageLoader.GetRegion(),
            channel = UtilityTools.CurChannelId.ToString(CultureInfo.InvariantCulture),
        });

    public static Question<PlayAgainstAiByGradeResponse> PlayAgainstAiByGrade(Component owner, PlayAgainstAiByGradeRequest request) =>
        ChannelMgr.Inst.Ask<PlayAgainstAiByGradeRequest, PlayAgainstAiByGradeResponse>(
            owner, (int)ClientMessageID.PLAY_AGAINST_AI_BY_GRADE, request, ServerType.AI_SVR);

    static void Send<T>(ClientMessageID id, T request) where T : class, IExtensible =>
        ChannelMgr.Inst.SendQGWChannelMsg((int)id, request, ServerType.AI_SVR);
}
