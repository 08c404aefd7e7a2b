namespace Mochuan.Client.Features.Lad;

/// <summary>Races through life-and-death problems, and the bank of the problems met in them.</summary>
static class BattleFeature
{
    public static void AddTo(FeatureTable client)
    {
        client.Route(ServerType.SVR_TYPE_GAME_MATCH, _ => LADSvrService.LADSvrServiceProcess);
        client.Route(ServerType.SVR_TYPE_GAME_LDVS, _ => ZadaruvQuestionGameSvrService.Process, ofTheGame: true);
        client.Route(ServerType.SVR_TYPE_GAME_LDVS_RECORD, _ => GameLdvsRecordService.GameLdvsRecordServiceProcess);
        client.Route(ServerType.SVR_TYPE_GAME_SKILL, _ => GameSkillService.Inst.Process);
        client.Screen(SceneType.LADChoiceScene, () => new LADChoiceView());
        client.Screen(SceneType.LADMatchScene, () => new LADMatchView());
        client.Screen(SceneType.LADSetRuleScene, () => new LADSetRuleView());
        client.Screen(SceneType.LADInviteScene, () => new LADInviteView());
        client.Screen(SceneType.QustionGamingScene, () => new QustionGamingView());
        client.Screen(SceneType.LADEndScene, () => new LADEndView());
        client.Screen(SceneType.ZadaruvQuestionScene, () => new ZadaruvQuestionBankTabListView());
        client.Screen(SceneType.QuestionStudyScene, () => new ZadaruvQuestionStudyView());
        client.Link(LADInvitation.OpenLADInviteTip);
        client.Connected += () =>
        {
            if (SceneMgr.Inst.CurrentScene is { } screen)
                LADSvrService.AskForStatus(screen);
            LADSvrCommand.FecthGameConfig();
        };
    }
}
