using Mochuan.Client.Features.Lad;
using Mochuan.Client.Features.Shop;
using Mochuan.Client.Features.Tasks;
using proto.broadcast;

namespace Mochuan.Tests.Languages;

public sealed class TextsTests : IDisposable
{
    readonly TestWorld client = new();

    public void Dispose() => client.Dispose();

    static void Speak(UILanguage language) =>
        World.Current.Preferences.SetText(LanguageLoader.Preference, ((int)language).ToString());

    [Theory]
    [InlineData("40", "分先", "友谊赛", 0)]
    [InlineData("41", "分先", "友誼賽", 1)]
    [InlineData("22", "互先", "友好対局", 3)]
    [InlineData("23", "호선", "친선", 2)]
    [InlineData("10", "Even game", "Friendly", 4)]
    [InlineData("nonsense", "分先", "友谊赛", 0)]
    public void The_chosen_language_counts_at_once(string chosen, string even, string friendly, int codeForServers)
    {
        World.Current.Preferences.SetText(LanguageLoader.Preference, chosen);
        Assert.Equal((even, friendly), (StrUtil.GetStr("分先"), StrUtil.GetStr("友谊赛")));
        Assert.Equal(codeForServers, LanguageLoader.GetSeverDefineLanguageCode());
    }

    [Theory]
    [InlineData("ja_JP.UTF-8", UILanguage.Japanese)]
    [InlineData("ko-KR", UILanguage.Korean)]
    [InlineData("kok_IN", UILanguage.ChineseSimplified)]
    [InlineData("zh_TW.UTF-8", UILanguage.ChineseTraditional)]
    [InlineData("zh-Hant-CN", UILanguage.ChineseTraditional)]
    [InlineData("zh-Hans-HK", UILanguage.ChineseSimplified)]
    [InlineData("en-US", UILanguage.ChineseSimplified)]
    [InlineData("", UILanguage.ChineseSimplified)]
    public void Until_one_is_chosen_the_systems_language_counts_if_it_is_offered(string locale, UILanguage language) =>
        Assert.Equal(language, LanguageLoader.SetSystemLanguage(LanguageLoader.OfLocale(locale)));

    [Fact]
    public void A_text_that_is_put_together_is_translated_once_and_no_more()
    {
        Speak(UILanguage.Korean);
        Assert.Equal("친선：王小明", StrUtil.FMMatchUserLanguage("友谊赛：王小明"));

        var table = new TranslationTable();
        foreach (var language in Enum.GetValues<UILanguage>())
            foreach (var row in table.Rows)
            {
                var shown = table.FindFromDic(row.SimplifiedChinese, language);
                Assert.Equal(shown, table.FMMatching(language, shown));
            }
    }

    [Theory]
    [InlineData(UILanguage.English, "Li Ming 认输", "Li Ming resigns")]
    [InlineData(UILanguage.Japanese, "さくら认输", "さくら投了")]
    [InlineData(UILanguage.Korean, "민수 认输", "민수 기권")]
    [InlineData(UILanguage.English, "小白 has won 1 game", "小白 has won 1 game")]
    [InlineData(UILanguage.English, "认输 Jack", "resigns Jack")]
    public void Foreign_names_do_not_stop_the_translation_and_a_filled_in_translation_keeps_its_names(UILanguage language, string text, string shown)
    {
        var table = new TranslationTable("""
            SimplifiedChinese,Japan,Korea,English
            认输,投了,기권,resigns
            白,白,백,White
            {0}级,{0}級,{0}급,{0}k
            {0}赢了{1}局,{0}が{1}勝,{0} {1}승,{0} has won {1} game(s)
            """);
        Assert.Equal(shown, table.FMMatching(language, text));
    }

    [Fact]
    public void The_table_is_read_by_the_names_of_its_columns()
    {
        var table = new TranslationTable("\uFEFFsimplified chinese,#note,ENGLISH,Korea\r\n子,x,\"a, b\"\r\n段,,dan ,단\r\n一,,\r\n下一手\\n,,next\\n\r\n");
        Assert.Equal("a, b", table.FindFromDic("子", UILanguage.English));
        Assert.Equal("子", table.FindFromDic("子", UILanguage.Korean));
        Assert.Equal("dan ", table.FindFromDic("段", UILanguage.English));
        Assert.Equal("一", table.FindFromDic("一", UILanguage.English));
        Assert.Equal("3 next\n", table.FMMatching(UILanguage.English, "3 下一手\n"));
    }

    [Theory]
    [InlineData("{0}手", 1, "1 move")]
    [InlineData("{0}手", 21, "21 moves")]
    [InlineData("{0}目", 0.1, "0.1 points")]
    [InlineData("黑领先{0}目", 1, "Black leads by 1 point")]
    public void English_has_a_singular(string text, double number, string shown)
    {
        Speak(UILanguage.English);
        Assert.Equal(shown, StrUtil.GetStr(text, number));
    }

    [Theory]
    [InlineData(UILanguage.Japanese, "黑胜{0}目", 14.5, "黒14目半勝ち")]
    [InlineData(UILanguage.Korean, "黑胜{0}目", 0.5, "흑 반집 승")]
    [InlineData(UILanguage.Japanese, "黑胜{0}目", 3.4, "黒3.4目勝ち")]
    [InlineData(UILanguage.Japanese, "+{0}子", 2.5, "+2.5目")]
    [InlineData(UILanguage.ChineseTraditional, "黑胜{0}目", 14.5, "黑勝14.5目")]
    public void Half_a_point_is_written_as_its_readers_write_it(UILanguage language, string text, double points, string shown)
    {
        Speak(language);
        Assert.Equal(shown, StrUtil.GetStr(text, points));
        Assert.Equal(shown, StrUtil.FMMatchUserLanguage(shown));
    }

    [Theory]
    [InlineData(1, 2, "Spend 1 coin on a bounty for 2 people?")]
    [InlineData(2, 1, "Spend 2 coins on a bounty for 1 person?")]
    public void Each_noun_follows_its_own_number(int coins, int people, string shown)
    {
        Speak(UILanguage.English);
        Assert.Equal(shown, StrUtil.GetStr("确定消耗{0}墨币悬赏{1}人吗？", coins, people));
    }

    [Fact]
    public void A_text_with_too_few_arguments_is_shown_as_it_is()
    {
        Faults.Expect("{0}贴{1}子");
        Assert.Equal("{0}贴{1}子", StrUtil.GetStr("{0}贴{1}子", 1));
    }

    [Fact]
    public void A_translation_with_a_wrong_placeholder_gives_way_to_the_source_text()
    {
        using var world = new World(new Folders(client.Folder, client.Folder, _ => new MemoryStream("SimplifiedChinese,English\n{0}手,Move {1}"u8.ToArray())));
        using var scope = world.Enter();
        Speak(UILanguage.English);
        Faults.Expect("{0}手");
        Assert.Equal(("Move {1}", "7手"), (StrUtil.GetStr("{0}手"), StrUtil.GetStr("{0}手", 7)));
    }

    [Theory]
    [InlineData(-7, "18级")]
    [InlineData(17, "1级")]
    public void Grades_of_the_childrens_league(int grade, string text) => Assert.Equal(text, UIHelper.GetTransferGradeString(grade));

    [Theory]
    [InlineData(-7, "25级")]
    [InlineData(0, "18级")]
    [InlineData(17, "1级")]
    [InlineData(18, "1段")]
    [InlineData(35, "18段")]
    [InlineData(36, "--")]
    [InlineData(100, "初段")]
    [InlineData(108, "九段")]
    [InlineData(201, "中级")]
    public void Grades(int grade, string text) => Assert.Equal(text, UIHelper.GetGradeString(grade));

    [Theory]
    [InlineData(0, 7.5f, "分先")]
    [InlineData(1, 0f, "让先")]
    [InlineData(3, 0f, "让3子")]
    [InlineData(2, 5f, "黑贴2又1/2子")]
    [InlineData(0, -3f, "白贴1又1/2子")]
    public void Handicaps(int stones, float komi, string text) => Assert.Equal(text, UIHelper.GetHandicapString(stones, komi));

    [Theory]
    [InlineData(375, "3又3/4子")]
    [InlineData(25, "1/4子")]
    [InlineData(350, "3又1/2子")]
    [InlineData(400, "4子")]
    public void Komi_in_stones(int hundredths, string text) => Assert.Equal(text, UIHelper.GetChineseKomi(hundredths));

    [Theory]
    [InlineData(ChessRule.CHINA, 0, 375, "黑3又3/4子", "黑贴3又3/4子")]
    [InlineData(ChessRule.CHINA, 0, -375, "白贴3又3/4子", "白贴3又3/4子")]
    [InlineData(ChessRule.CHINA, 1, 0, "不贴目", "黑贴0子")]
    [InlineData(ChessRule.CHINA, 9, 0, "黑4又1/2子", "黑贴4又1/2子")]
    [InlineData(ChessRule.JAPAN, 9, 0, "不贴目", "黑贴0目")]
    [InlineData(ChessRule.JAPAN, 0, 650, "6.5目 ", "黑贴6.5目")]
    public void What_black_gives(ChessRule chessRule, int handicap, int komi, string inHead, string given)
    {
        var rule = new Rules.Model.GameRule { chessRule = chessRule, handicap = handicap, komi = komi };
        Assert.Equal((inHead, given), (UIHelper.GetKomiOfHead(rule), UIHelper.GetGivenKomi(rule)));
    }

    [Theory]
    [InlineData(UILanguage.English, ChessRule.CHINA, 0, 375, "7.5 points")]
    [InlineData(UILanguage.English, ChessRule.CHINA, 1, 0, "No komi")]
    [InlineData(UILanguage.English, ChessRule.CHIZI, 0, 375, "")]
    [InlineData(UILanguage.ChineseTraditional, ChessRule.CHINA, 0, 375, "黑3又3/4子")]
    public void Beside_its_label_komi_is_not_named_again(UILanguage language, ChessRule chessRule, int handicap, int komi, string text)
    {
        Speak(language);
        Assert.Equal(text, UIHelper.GetKomiOfLabel(new Rules.Model.GameRule { chessRule = chessRule, handicap = handicap, komi = komi }));
    }

    [Theory]
    [InlineData("一二三四五六七八", 10, "一二三四五...")]
    [InlineData("abcdefghij", 10, "abcdefghij")]
    [InlineData("abcdefghijk", 10, "abcdefghij...")]
    [InlineData("王", 1, "王")]
    [InlineData("ab😀cd", 5, "ab...")]
    [InlineData(null, 5, "")]
    public void Names_fit_their_place(string? name, int width, string shown) => Assert.Equal(shown, StringHelper.GetNickName(name, width));

    [Theory]
    [InlineData("👨\u200D👩\u200D👧 👍🏽", "👨\u200D👩\u200D👧 👍🏽")]
    [InlineData("123456789👨\u200D👩\u200D👧", "123456789…")]
    [InlineData("one\ntwo \u202Eeerht", "one two  eerh…")]
    [InlineData("Mo\u200Dchuan", "Mo chuan")]
    public void Lines_of_others_keep_whole_emoji_and_nothing_that_turns_or_breaks_them(string written, string shown) =>
        Assert.Equal(shown, StringHelper.Cut(written, 13));

    [Theory]
    [InlineData("相手は初段です。VIPに申し込みますか？", "相+手+は|初+段+で+す。|VIPに|申+し+込+み+ま+す+か？|")]
    [InlineData("どちらが良い？AIにもう一度聞く", "ど+ち+ら+が|良+い？|AIに+も+う+一+度+聞+く|")]
    [InlineData("AIポイントをお使いください", "AIポ+イ+ン+ト+をお+使+い+く+だ+さ+い|")]
    [InlineData("半角3～10文字で", "半+角3+～+10+文+字+で|")]
    [InlineData("다시 3국", "다+시 3+국")]
    [InlineData("请先阅读《隐私政策》。", "请先阅读《隐+私+政+策》。")]
    public void Lines_break_between_words(string text, string breaks) =>
        Assert.Equal(breaks, StringHelper.KeepWordsWhole(text).Replace("\u200B\u2060", "|").Replace('\u2060', '+'));

    [Theory]
    [InlineData(999_999, "999999")]
    [InlineData(12_345_678, "1234.5万")]
    [InlineData(100_000_000, "1.00亿")]
    [InlineData(100_000_000_000, "1000.0亿")]
    [InlineData(-1_500_000, "-150.0万")]
    public void Amounts(long amount, string text) => Assert.Equal(text, StringHelper.FormatMoneyWithSuffix(amount));

    [Theory]
    [InlineData(9999, "9999", "9999", "9999")]
    [InlineData(12_500, "12500", "12.5K", "12.5K")]
    [InlineData(2_000_000, "2M", "2M", "2M")]
    [InlineData(3_450_000_000, "3.45B", "3.4B", "3.4B")]
    public void English_counts_in_thousands_on_every_screen(long coins, string balance, string award, string gift)
    {
        Speak(UILanguage.English);
        Assert.Equal((balance, award, gift), (StringHelper.FormatMoneyWithSuffix(coins), TaskController.NumberToString(coins), GoodsItem.FormatShopQivCoin(coins)));
    }

    [Theory]
    //  results   window, wins needed: for one grade and for two
    [InlineData("1110000000", 10, 6, 6, 0)]
    [InlineData("11", 10, 8, 6, 6)]
    [InlineData("", 10, 0, 0, 0)]
    public void Wins_until_the_next_grade(string recent, int window, int threshold, int one, int two) =>
        Assert.Equal((one, two), (UIHelper.GetUpDownNum(recent, window, threshold, '1'), UIHelper.GetUpDownTwoGrade(recent, window, threshold, '1')));

    [Fact]
    public void The_wins_and_losses_that_a_profile_names_change_the_grade_as_it_says()
    {
        var chance = new Random(1);
        for (var grade = 0; grade < UIHelper.NineDan; grade++)
        {
            var player = (Grade: grade, Recent: "");
            // Streaks on both sides, so that runs go on after a grade and break off.
            for (var (game, luck) = (0, 0.5); game < 2000; game++)
            {
                luck = game % 10 == 0 ? chance.NextDouble() : luck;
                player = UIHelper.AfterRankedGame(player.Grade, player.Recent, chance.NextDouble() < luck);
                if (player.Grade is 0 or >= UIHelper.NineDan)
                    player = (grade, "");
                var rule = UIHelper.GetGradeConditon(player.Grade);
                AssertTrue(player, '1', rule.up2, rule.up1);
                AssertTrue(player, '0', rule.down2, rule.down1);
            }
        }

        static void AssertTrue((int Grade, string Recent) player, char result, int forOne, int forTwo)
        {
            var basic = UIHelper.GetGradeConditon(player.Grade).basic;
            var one = UIHelper.GetUpDownNum(player.Recent, basic, forOne, result);
            var two = UIHelper.GetUpDownTwoGrade(player.Recent, basic, forTwo, result);
            var grades = new List<int> { 0 };
            for (var (after, more) = (player, 1); more <= Math.Max(one, two); more++)
            {
                after = UIHelper.AfterRankedGame(after.Grade, after.Recent, result == '1');
                grades.Add(Math.Abs(after.Grade - player.Grade));
            }
            Assert.True((one == 0 || (grades[one - 1], grades[one]) == (0, 1)) && (two == 0 || (grades[two - 1], grades[two]) == (1, 2)),
                $"{player}: {result} {one} {two}, {string.Join(' ', grades)}");
        }
    }

    [Theory]
    [InlineData("王小明abc123ひカ한", false)]
    [InlineData("王 小明", true)]
    [InlineData("ＡＢＣ", true)]
    public void Names_hold_letters_and_digits_only(string name, bool isSpecial) => Assert.Equal(isSpecial, UtilityTools.CheckSpecial(name));

    [Theory]
    [InlineData("Black first. It's easy!", UILanguage.English, true)]
    [InlineData("黒先、白死。", UILanguage.Japanese, true)]
    [InlineData("B[aa]", UILanguage.English, false)]
    [InlineData("黑先 吃掉", UILanguage.ChineseSimplified, false)]
    public void Only_Chinese_problems_do_without_blanks_and_stops(string title, UILanguage writer, bool isAllowed) =>
        Assert.Equal(isAllowed, LADEditor.Allows(title, Language.Of(writer)));

    [Fact]
    public void Saved_passwords_come_back_and_damaged_ones_are_empty()
    {
        foreach (var password in new[] { "", "1234567", "12345678", "棋盘" })
            Assert.Equal(password, UtilityTools.MD5Decrypt(UtilityTools.MD5Encrypt(password).ToLowerInvariant()));
        foreach (var damaged in new[] { "", "zz", "0011", "00112233445566778899AABBCCDDEEFF" })
            Assert.Equal("", UtilityTools.MD5Decrypt(damaged));
    }

    [Fact]
    public void Problem_texts_keep_what_their_character_set_holds() => Assert.Equal("黑先活?A", UtilityTools.gb2312_utf8("黑先活한A"));

    [Fact]
    public void A_file_name_from_outside_stays_in_its_folder()
    {
        var folder = FileManager.GetChessPath();
        foreach (var name in new[] { "../../x", "..", "/etc/x", "a\\..\\b", "C:\\x" })
            Assert.Equal(folder.TrimEnd('/'), Path.GetDirectoryName(Path.GetFullPath(FileManager.Inside(folder, name))));
    }

    [Theory]
    //  status, grade, ai, gender, six dan
    [InlineData(1, 100, 0, 0, 0, "P1")]
    [InlineData(2, 110, 0, 0, 0, "huangguan5")]
    [InlineData(2, 110, 0, 2, 0, "huangguan1")]
    [InlineData(4, 20, 0, 2, 0, "")]
    [InlineData(0, 23, 0, 0, 1, "6")]
    [InlineData(0, 20, 1, 0, 0, "3doge")]
    public void Badges(int status, int grade, int ai, int gender, int sixDan, string picture) =>
        Assert.Equal(picture, UserInfoHelp.GetAttestationSprite(status, grade, ai, gender, sixDan).Split('/')[^1]);

    [Theory]
    [InlineData(86, 852, "王小明", "Wang", "王小明")]
    [InlineData(82, 852, "王小明", "Wang", "Wang")]
    [InlineData(82, 82, "王小明", "Wang", "王小明")]
    [InlineData(82, 0, "王小明", "Wang", "王小明")]
    [InlineData(82, 852, "王小明", "", "王小明")]
    [InlineData(82, 82, "", "Wang", "Wang")]
    public void Players_of_one_script_read_each_others_own_names_and_nobody_is_nameless(
        int own, int other, string nickname, string englishName, string shown)
    {
        UserInfoData.Inst.Self.country = own;
        Assert.Equal(shown, UserInfoHelp.GetUserShowName(other, nickname, englishName));
    }

    [Theory]
    //          language             player's country, tournament
    [InlineData(UILanguage.Korean, 82, true, "김하늘")]
    [InlineData(UILanguage.Korean, 81, true, "Kim")]
    [InlineData(UILanguage.Korean, 82, false, "Kim")]
    [InlineData(UILanguage.ChineseSimplified, 82, true, "Kim")]
    public void In_tournaments_countrymen_are_shown_as_they_write_themselves(UILanguage language, int country, bool isTournament, string shown)
    {
        Speak(language);
        UserInfoData.Inst.Self.country = 86;
        var room = new RoomBriefInfo { room_show_config = new() { game_type = isTournament ? 6 : 2 } };
        var player = new UserInfo { country = country, nick = "金天", global_nick = "Kim", origin_nick = "김하늘" };
        Assert.Equal(shown, UserInfoHelp.GetBroadcastPlayerShowName(room, player));
    }

    [Theory]
    [InlineData(59, "0分钟")]
    [InlineData(86_399, "23小时")]
    [InlineData(30 * 86_400, "1月")]
    [InlineData(365 * 86_400 - 1, "12月")]
    public void A_length_of_time_is_told_in_its_largest_unit(long seconds, string text) => Assert.Equal(text, CommonTool.FormatToYearMonthDay(seconds));

    [Theory]
    [InlineData("[img]a[", "*img]a[")]
    [InlineData("[棋]", "[棋]")]
    public void A_name_draws_no_pictures(string name, string shown) => Assert.Equal(shown, UtilityTools.FilterChatSpecial(name));

    [Theory]
    [InlineData(1_709_251_200, 2024)]
    [InlineData(long.MaxValue, 9999)]
    public void A_server_s_time_is_shown_whatever_it_says_as_the_reader_s_own_clock_has_it(long seconds, int year)
    {
        var own = CommonTool.Moment(seconds).LocalDateTime;
        Assert.Equal((year, $"{own:yyyy/MM/dd HH:mm}", $"{own:HH:mm}"), (own.Year, UtilityTools.GetDateTime(seconds), UtilityTools.GetClockTime(seconds)));
        Assert.EndsWith(UtilityTools.GetClockTime(seconds), UtilityTools.GetDetailTime(seconds));
    }

    [Theory]
    [InlineData("1970-01-01 08:00", 0)]
    [InlineData("2024-03-01 08:00:01", 1_709_251_201)]
    public void A_time_in_Beijing_gives_its_Unix_seconds(string text, int seconds) =>
        Assert.Equal(seconds, UtilityTools.GetCreatetime(CommonTool.StringToDataTime(text)));
}
