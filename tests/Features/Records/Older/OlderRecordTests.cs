using Mochuan.Client.Features.Records;

namespace Mochuan.Tests.Features.Records;

public sealed class OlderRecordTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(""" "chess_rule":1,"board_size":19,"komi":7.5,"black_points":185 """, 0, "黑领先3/4子|黑贴3又3 / 4子|185子|176子")]
    [InlineData(""" "chess_rule":1,"board_size":19,"komi":7.5,"black_points":180 """, 3, "白领先2子|黑贴1.5子|180子|181子")]
    [InlineData(""" "chess_rule":1,"board_size":11,"komi":-1,"black_points":90 """, 0, "黑领先1子|白贴0.5子|2子|1子")]
    [InlineData(""" "chess_rule":2,"komi":6.5,"black_points":40,"white_points":35,"black_capture":4 """, 0, "白领先1.5目|黑贴6.5目|40目|35目")]
    [InlineData(""" "komi":6.5,"black_points":40,"white_points":35,"black_capture":4 """, 0, "黑领先2.5目|黑贴6.5目|44目|35目")]
    [InlineData(""" "chess_rule":2,"komi":5,"black_points":40,"white_points":35 """, 0, "均势|黑贴5目|40目|35目")]
    [InlineData(""" "chess_rule":2,"komi":0,"black_points":40,"white_points":35 """, 0, "黑领先5目|不贴目|40目|35目")]
    [InlineData(""" "chess_rule":1,"board_size":19,"komi":7.5,"black_points":185 """, 0, "Black leads by 1.5 points|Komi 7.5|185 points|176 points", UILanguage.English)]
    public void A_judgement_is_counted_by_the_rule_of_its_reply_and_told_in_the_reader_s_unit(
        string fields, int handicap, string told, UILanguage reader = UILanguage.ChineseSimplified)
    {
        World.Current.Preferences.SetText(LanguageLoader.Preference, ((int)reader).ToString());
        var form = ChinaPosJudgeRspStruct.Read($$"""{"ret":0,"judge_status":"1120",{{fields}}}""", handicap).Form("", "");
        Assert.Equal(told, $"{form.Lead}|{form.Note}|{form.BlackPoints}|{form.WhitePoints}");
    }

    [Fact]
    public void A_report_gives_both_sides_their_curves_and_names_their_mistakes()
    {
        var report = new OrlenReportModel("""
            {"black_stat":{"fault_round":[0,"1"],"max_lose_round":1,"last_round":1},"white_stat":{"max_lose_round":-1,"last_round":-1},"move_branch":[
              {"root_round":1,"root_win_rate":0.6,"root_score":12.5,"root_winrate_level":1,"root_move":{"x":3,"y":3,"color":1},
               "branch":[{"win_rate":0.8,"path":[{"x":4,"y":4,"color":1}]}]},
              {"root_round":2,"root_win_rate":0.6,"root_score":"3.5","root_winrate_level":9,"root_move":{"x":5,"y":5,"color":2}},
              {"root_round":3}]}
            """, BoardSize.BS_19);

        Assert.Equal([40, 60], report.GetCureLineWinrateBySide(StoneColor.SC_WHITE).Select(point => point.value));
        Assert.Equal([10, -3.5f], report.GetCureLineKomiBySide(StoneColor.SC_BLACK).Select(point => point.value));
        Assert.Equal([MoveGrade.Fault, MoveGrade.Excellent], report.lstOrlenReportRootbranch.Select(move => move.Grade));
        Assert.Equal([(0, "20%")], report.listMiserab.Select(mistake => (mistake.round, mistake.desc)));
        Assert.Equal(("最大失误:第1手 最后败招:第1手", "发挥出色，没有明显失误 "), (report.Mistakes(StoneColor.SC_BLACK), report.Mistakes(StoneColor.SC_WHITE)));
    }
}
