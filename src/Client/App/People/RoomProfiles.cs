namespace Mochuan.Client.App;

/// <summary>Opens the page of somebody in a game or a live room, on the statistics of that kind of game.</summary>
public static class RoomProfiles
{
    /// <summary>Whether this is the opponent while anonymous, in the chat and the list of watchers too.</summary>
    public static bool IsHidden(long uid) =>
        SceneMgr.Inst.CurSceneName == SceneType.GamingScene && PlayerMgr.IsOpponentHidden && uid == PlayerMgr.Inst.OpponentUserInfo?.uid;

    public static void Open(long? uid)
    {
        if (uid is not > 0 || UIHelper.IsTindraUser(uid) || IsHidden(uid.Value))
            return;
        var (isFlyCutter, isSevenGames) = SceneMgr.Inst.CurSceneName switch
        {
            SceneType.GamingScene or SceneType.GameEndScene when RoomManage.PlayRoomInst.gameInfo is var game =>
                (game.rule.additionRuleType == AdditionalRuleType.EN_ADDI_FLY_CUTTER, game.fieldCfg?.field_id == FlyCutterFieldIds.BestOfSeven),
            SceneType.GrandstandScene => (LiveInfo.IsFlycut, LiveInfo.Inst.IsSevenGameMatch),
            _ => (false, false),
        };
        UserInfoData.Inst.ShowUserInfoPanel(uid.Value, bIsFlyCut: isFlyCutter, bIs7FanQI: isSevenGames);
    }
}
