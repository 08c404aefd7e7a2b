using System.Text;

namespace Mochuan.Tests.Web;

public sealed class ConfigurationTests : IDisposable
{
    readonly TestWorld client = new();
    readonly WebServer server = new();

    public ConfigurationTests()
    {
        File.WriteAllText(Path.Combine(client.Folder, "settings.json"), $$"""{ "servers": "{{server.Address}}/" }""");
        client.Restart();
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }

    static string CachedCopy => FileManager.GetDownLoadConfigFilePath("CommonInfo.xml");

    static void AssertThereIsAGameToPlay()
    {
        foreach (var (tab, boards) in new[]
        {
            (PlayTypeItem.ChoiceSceneType.New_Board_19, new[] { 19 }),
            (PlayTypeItem.ChoiceSceneType.New_Board_9_13, [13, 9]),
            (PlayTypeItem.ChoiceSceneType.Board9_13_Grade_1, [13, 9]),
            (PlayTypeItem.ChoiceSceneType.Board9_13_Grade_new, [9, 13]),
        })
        {
            var playTypes = GameConfigMgr.Inst.GameChoiceConfigListByType(tab).SelectMany(group => group.typeInfos).ToList();
            Assert.Equal(boards, playTypes.Select(type => type.BoardNum).Distinct());
            Assert.All(playTypes, type => Assert.True(
                type is { TitleDes.Length: > 0, JuShi: > 0 } && (type.SceneID is 105 or 106 || GameConfigMgr.Inst.GrayGameChoiceSceneList.Contains(type.SceneID))));
        }
    }

    /// <summary>Signs in and lets the configuration arrive.</summary>
    void Fetch(string? content)
    {
        var reply = content is null ? null : $$"""{"op_code":0,"common_info":"{{Convert.ToBase64String(Encoding.UTF8.GetBytes(content))}}"}""";
        server.Answer = _ => reply is null ? null : Encoding.UTF8.GetBytes(reply);
        UserInfoData.Inst.Self.uid = 7;
        CorvinCommon.Inst.PCLoginCiphertext = [1];
        client.Wait(DownloadConfigService.Inst.FetchCommonInfoConfig());
    }

    [Fact]
    public void Display_keys_stand_at_any_depth_and_of_repeated_addresses_the_first_counts()
    {
        Fetch("""
            <Root>
              <InvitTime value="11"/><InvitTime value="22"/>
              <NetStateConfig HeartBeatInterval="5"/><NetStateConfig HeartBeatInterval="6"/>
              <Show><PCDefaultHeaderUrl_Png url="https://a.example/{0}"/><JieshuoFang><Name name="讲解"/></JieshuoFang></Show>
            </Root>
            """);
        Assert.Equal((11, 6), (GameUrlConfigManager.Inst.InvitTime, GameConfigMgr.Inst.HeartBeatInterval));
        Assert.Equal("https://a.example/{0}", ShowTypeManager.Inst.PCDefaultHeaderUrl);
        Assert.Equal(["讲解"], ShowTypeManager.Inst.jieshuoNames);
    }

    [Fact]
    public void Red_packets_that_were_hidden_come_back_at_the_next_start()
    {
        Fetch("""<Root><IsShowRedPackt value="0"/></Root>""");
        Fetch("""<Root><IsShowRedPackt value="1"/></Root>""");
        Assert.False(GameUrlConfigManager.Inst.isShowRedPackt);
        client.Restart();
        _ = DownloadConfigService.Inst;
        Assert.True(GameUrlConfigManager.Inst.isShowRedPackt);
    }

    [Fact]
    public void There_is_always_something_to_play()
    {
        AssertThereIsAGameToPlay();
        foreach (var nonsense in new[] { null, "", "<html><p>Sign in to this network</html>", "<Root/>", "<Root><QgwGameChoiceSceneList_V3/></Root>" })
        {
            Fetch(nonsense);
            AssertThereIsAGameToPlay();
            client.Restart();
            _ = DownloadConfigService.Inst;
            AssertThereIsAGameToPlay();
        }
        File.WriteAllText(CachedCopy, "<Root><half");
        client.Restart();
        _ = DownloadConfigService.Inst;
        AssertThereIsAGameToPlay();
    }

    [Fact]
    public void What_the_service_sends_counts_at_once_and_at_the_next_start()
    {
        var isAnnounced = false;
        Msgs.Inst.Reg(eEventType.Game_Config_Update_Finshed, _ => isAnnounced = true);
        Fetch("""
            <Root>
              <NetStateConfig HeartBeatInterval="5" ReportLagInterval="soon" OnlinerReportInterval="0" />
              <UploadPictureConfigs />
              <GameUrl><CallGMUrl url="pages:/call?{0}" /></GameUrl>
              <QgwGameChoiceSceneList_V3>
                <GraySceneID value="7" /><GraySceneID><v value="8" /></GraySceneID>
                <GameChoiceSceneTypeinfos><t SceneType="1001" /><a SceneID="x" /><b SceneID="119" TitleDes="刀" TitleDes_K="칼" /></GameChoiceSceneTypeinfos>
              </QgwGameChoiceSceneList_V3>
            </Root>
            """);
        Assert.True(isAnnounced);
        AssertInForce("刀");

        World.Current.Preferences.SetText(LanguageLoader.Preference, "23");
        client.Restart();
        _ = DownloadConfigService.Inst;
        AssertInForce("칼");

        void AssertInForce(string title)
        {
            var config = GameConfigMgr.Inst;
            Assert.Equal((5, 300, 60), (config.HeartBeatInterval, config.ReportLagInterval, config.OnlinerReportInterval));
            Assert.Equal(5, GameUrlConfigManager.Inst.UploadPictureConfigList.Count);
            Assert.Equal([7, 8], config.GrayGameChoiceSceneList);
            Assert.Equal(title, Assert.Single(Assert.Single(config.GameChoiceConfigListByType(PlayTypeItem.ChoiceSceneType.FlyCut)).typeInfos).TitleDes);
            Assert.Equal(server.Address + "/call?{0}", GameUrlConfigManager.Inst.CallGMUrl);
        }
    }

    [Theory]
    //          rooms open for guessing           this one, betting, open
    [InlineData("", 5, true, true)]
    [InlineData("""<IsRoomGuessingOpen roomid="3" />""", 3, true, true)]
    [InlineData("""<IsRoomGuessingOpen roomid="3" />""", 5, true, false)]
    [InlineData("", 5, false, false)]
    public void Live_rooms_in_which_games_can_be_guessed_on(string openRooms, int room, bool isBetting, bool isOpen)
    {
        Fetch($"""<Root><GuessSwitch><IsGuessingOpen version="0" ClientType="64" />{openRooms}</GuessSwitch></Root>""");
        Assert.Equal(isOpen, AppData.Inst.IsThisRoomGuessingEnabled(room, isBetting));
        AppData.Inst.ThisVersionInReview = true;
        Assert.False(AppData.Inst.IsThisRoomGuessingEnabled(room, isBetting));
    }

    [Fact]
    public void Hosts_are_named_in_one_place_and_only_safe_ones_count()
    {
        File.WriteAllText(Path.Combine(client.Folder, "settings.json"),
            """{ "servers": { "main": "https://go.example", "pages": "http://go.example", "avatars": "https://pictures.example/" } }""");
        client.Restart();
        Assert.Equal(("https://go.example/cgi/QueryUserInfoPanel", "https://go.example", "https://pictures.example/avatar/{0}.jpg"),
            (GameUrlConfigManager.Inst.CGI_UserInfoUrl, ServiceSettings.Inst.Host(WebHost.Pages), ShowTypeManager.Inst.PCCustomHeaderUrl));
    }

    [Theory]
    [InlineData("\"12\"", 12)]
    [InlineData("\"store\"", 10003346)]
    [InlineData("1.5", 10003346)]
    public void A_channel_that_is_no_number_is_the_usual_one(string channel, int expected)
    {
        File.WriteAllText(Path.Combine(client.Folder, "settings.json"), $$"""{ "channel": {{channel}}, "servers": "https://go.example" }""");
        client.Restart();
        Assert.Equal((expected, "https://go.example"), (UtilityTools.CurChannelId, ServiceSettings.Inst.Host(WebHost.Main)));
    }

    [Fact]
    public void Settings_survive_a_locked_and_a_damaged_file()
    {
        Assert.Equal((true, false, 3), Shown());
        XmlSetting.Inst.m_PutStoneConfirmPlayer = false;
        XmlSetting.Inst.m_putStoneSwitch = 0;
        XmlSetting.Inst.SaveRefuseInvite("12", true);
        XmlSetting.Inst.SaveRefuseInvite("<听 松>", true);
        XmlSetting.Inst.Zuijin = "听\uffff松\ud83c\udf32\ud83c";
        client.World.Step();
        XmlSetting.Inst.m_PutStoneConfirmPlayer9 = true;
        client.Restart();
        Assert.Equal((false, true, 0), Shown());
        Assert.True(XmlSetting.Inst.IsRefuseInviteTodayAny("11", "12"));
        Assert.True(XmlSetting.Inst.IsRefuseInviteToday("<听 松>"));
        Assert.StartsWith("听松\ud83c\udf32", XmlSetting.Inst.Zuijin);

        var file = FileManager.GetDownLoadConfigFilePath("ConfigSetting.xml");
        Assert.Equal("<setting>"u8, File.ReadAllBytes(file).AsSpan(0, 9));
        var isToldOf = false;
        BackgroundFile.Refused += Note;
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            client.Restart();
            XmlSetting.Inst.m_bMusic = true;
            client.World.Step();
        }
        BackgroundFile.Refused -= Note;
        Assert.True(isToldOf);
        XmlSetting.Inst.m_bPieceCount = false;
        client.Restart();
        Assert.Equal(((false, true, 0), true), (Shown(), XmlSetting.Inst.m_bMusic));

        File.WriteAllText(file, "<setting><Stone");
        client.Restart();
        Assert.Equal((true, false, 3), Shown());
        Assert.Equal("<setting><Stone", File.ReadAllText(file + ".bad"));

        void Note(string refused) => isToldOf |= refused == file;

        static (bool, bool, int) Shown() =>
            (XmlSetting.Inst.m_PutStoneConfirmPlayer, XmlSetting.Inst.m_PutStoneConfirmPlayer9, XmlSetting.Inst.m_putStoneSwitch);
    }
}
