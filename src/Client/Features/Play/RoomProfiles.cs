using Mochuan.Client.Features.Live;

namespace Mochuan.Client.Features.Play;

/// <summary>Opens the page of somebody in a game or a live room, on the statistics of that kind of game.</summary>
public static class RoomProfiles
{
    public static void Open(long? uid)
    {
        if (uid is not > 0 || UIHelper.IsTindraUser(uid) || QivGameController.Instance?.IsHidden(uid.Value) == true)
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
