using proto.game_match;
using BattleRule = proto.game_ldvs.GameRule;
using MatchType = proto.game_match.MatchType;

namespace Mochuan.Client.Features.Lad;

/// <summary>What the battle lobby shows, and the random match that is waited for.</summary>
public sealed partial class LADChoiceData : SessionSingleton<LADChoiceData>
{
    public const int RandomField = 201, FriendField = 202, BankField = 203;

    /// <summary>Null until the server has sent its fields.</summary>
    public List<FieldCfg>? mLADSceneList { get; private set; }

    public List<proto.game_ldvs_mgr.FieldInfo> fieldInfoList { get; set; } = [];

    /// <summary>Both are null until the server has told them.</summary>
    public int? mAnsweredNum { get; private set; }
    public int? mChampionNum { get; private set; }

    public int mCurSceneID { get; private set; } = RandomField;
    public int LeftMathchTime { get; private set; } = 30;
    public BattleRule? rule { get; private set; }

    /// <summary>The friends' room and the bank are added where the server's fields leave room for them.</summary>
    public void SetFields(List<FieldCfg> fields) => mLADSceneList = fields.Count > 2 ? fields :
    [
        .. fields,
        new() { field_id = FriendField, field_name = "好友约战 ", match_type = MatchType.E_MatchType_LDVS_MANUAL },
        new() { field_id = BankField, field_name = "我的题库" },
    ];

    /// <summary>A failed or missing reply leaves the record as it is.</summary>
    public void SetRecord(proto.game_ldvs_record.GetRecordInfoResponse? record)
    {
        if (record is not { result: 0 })
            return;
        (mChampionNum, mAnsweredNum) = (record.win_count ?? 0, record.did_exercise_count ?? 0);
        Msgs.Inst.Fire(eEventType.LADCHOICEVIEW_REFRESH);
    }

    public void SetMatch(MatchStatus status)
    {
        mCurSceneID = status.field_id ?? RandomField;
        LeftMathchTime = (status.time_out_ms ?? 0) / 1000;
        rule = status.room_info?.rule ?? mLADSceneList?.Find(field => field.field_id == mCurSceneID)?.ldvs_rule;
    }

    /// <summary>Null while the server has not told it.</summary>
    public int? GetNumBySceneid(int? fieldId) => fieldInfoList.Find(field => field.field_id == fieldId)?.people_num;
}
