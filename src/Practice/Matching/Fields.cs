using System.Xml.Linq;
using proto.game;

namespace Mochuan.Practice.Matching;

/// <summary>The kinds of game that players are matched in, as the configuration offers them.</summary>
public sealed class Fields
{
    const int OfflineSeconds = 120;

    /// <summary>Nobody is to turn down a ranked opponent for his name or grade: they are shown from this move on.</summary>
    const int FirstMoveWithNames = 21;

    readonly Dictionary<int, FieldCfg> fields = [];
    readonly Dictionary<int, PlayingType> playingTypes = [];

    public Fields(byte[] configuration)
    {
        if (configuration.Length == 0)
            return;
        var document = XDocument.Load(new MemoryStream(configuration));
        foreach (var entry in document.Descendants("GameChoiceSceneTypeinfos").Elements().Where(entry => entry.Attribute("BoardNum") is not null))
        {
            var id = Number(entry, "SceneID");
            fields[id] = new FieldCfg
            {
                field_id = id,
                field_name = entry.Attribute("TitleDes")?.Value,
                board_size = Number(entry, "BoardNum"),
                jushi_sec = Number(entry, "JuShi"),
                dumiao_sec = Number(entry, "DuMiao"),
                dumiao_num = Number(entry, "OverTimeCount"),
                rule = (int)ChessRule.CHINA,
                offline_time_sec = OfflineSeconds,
                additional_rule = Number(entry, "AdditionalRule"),
                capital_money = Number(entry, "Stake"),
                fee_money = Number(entry, "Fee"),
                win_award_money = Number(entry, "Prize"),
                max_award_num_per_day = Number(entry, "PrizesADay"),
                win_money_game_num = Number(entry, "Wins"),
            };
            playingTypes[id] = (PlayingType)Number(entry, "PlayingType");
        }
    }

    public IEnumerable<int> Ids => fields.Keys;

    public FieldCfg? Find(int id) => fields.GetValueOrDefault(id);

    public GameRule Rule(FieldCfg field)
    {
        var playingType = playingTypes[field.field_id!.Value];
        var isRanked = playingType == PlayingType.E_PlayingType_Dan;
        return new GameRule
        {
            boardsize = field.board_size,
            playing_type = (int)playingType,
            handicap = 0,
            komi = Match.AreaKomi,
            jushi_time = field.jushi_sec,
            dumiao_time = field.dumiao_sec,
            dumiao_num = field.dumiao_num,
            chess_rule = field.rule,
            allow_retract = !isRanked,
            allow_judge_situation = true,
            allow_draw = true,
            additional_rule = field.additional_rule,
            offline_timeout_time = field.offline_time_sec,
            force_calculate_hand_limit = ForcedCountFrom(field.board_size ?? 19),
            game_type_tag = (int)GameTypeTag.GAME_TYPE_TAG_NORMAL,
            hide_opponent_info_step = isRanked && field.board_size == BoardSize.BS_19 ? FirstMoveWithNames : 0,
        };
    }

    /// <summary>From this move on, a player may have the game counted without asking.</summary>
    public static int ForcedCountFrom(int boardSize) => boardSize switch
    {
        <= 9 => 40,
        <= 13 => 80,
        _ => 150,
    };

    static int Number(XElement entry, string name) => Numbers.Read<int>(entry.Attribute(name)?.Value) ?? 0;
}
