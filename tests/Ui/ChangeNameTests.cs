using Avalonia.Input;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Tests.Net;
using Mochuan.Tests.Web;
using proto;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Tests.Ui;

public sealed class ChangeNameTests : StageFixture
{
    [AvaloniaFact]
    public void The_answer_about_an_older_name_does_not_free_the_new_one_and_a_failed_check_holds_up_none()
    {
        var result = 0;
        using var server = new WebServer { Answer = _ => System.Text.Encoding.UTF8.GetBytes($$"""{ "result": {{result}} }""") };
        server.SetAsService(World.Current.Folders.Private);
        ChangeNameAlert.Show();
        var (name, ok) = (Find<TextBox>("inputText"), Find<Button>("okBtn"));

        name.Text = "听松ab";
        Assert.Contains("6/10", Texts);
        name.Text = "听松ab!";
        Assert.Contains("不能包含特殊字符", Texts);
        // The server answers in turn: after this one, the first answer is in.
        Until(() => server.Requests.Count > 0);
        var later = UserInfoData.Inst.CheckUsername("later");
        Until(() => later.IsCompleted);
        Assert.False(ok.IsEnabled);

        name.Text = "听松";
        Until(() => Texts.Contains("昵称可用√"));
        Assert.True(ok.IsEnabled);

        result = 77;
        name.Text = "听涛";
        Until(() => Texts.Contains("系统忙，请稍后再试"));
        Assert.True(ok.IsEnabled);
    }

    [AvaloniaFact]
    public void A_card_is_used_once_for_each_answer_and_the_window_goes_when_the_name_is_taken_over()
    {
        using var web = new WebServer { Answer = _ => """{ "result": 0 }"""u8.ToArray() };
        using var service = new ServiceOnThisMachine();
        var transit = service.Add<ScriptedServer>();
        service.TellAddress(older: transit.Port, web: web.Address);
        service.SignIn(7);
        NetworkManager.Inst.StartConnectTransitServer();
        service.Until(() => transit.Letters.Any());
        AppUIManager.Inst.Stage = stage;
        var changes = 0;
        Msgs.Inst.Reg(eEventType.Change_Name, _ => changes++);
        ChangeNameAlert.Show();
        Find<TextBox>("inputText").Text = "听松";
        service.Until(() => Texts.Contains("昵称可用√"));

        Try(result: -1406);
        service.Until(() => Texts.Contains("用户名已存在"));
        Try(result: null);
        // After silence it is still the same use.
        Click("确定");
        Answer(0);
        service.Until(() => changes == 1);

        Assert.Empty(stage.Layers);
        Assert.Equal(2, Cards().Count());

        void Try(int? result)
        {
            var earlier = Cards().Count();
            Click("确定");
            Find<TextBox>("inputText").Focus();
            Press(PhysicalKey.Enter);
            service.Until(() => Cards().Count() > earlier);
            Assert.False(Find<Button>("okBtn").IsEnabled);
            Assert.Equal([(7, 1, "听松")], Cards().Skip(earlier));
            if (result is { } code)
                Answer(code);
            else
                // The client stops asking, and the name can be tried again.
                service.Until(() => Find<Button>("okBtn").IsEnabled);
        }

        void Answer(int code) =>
            transit.SendLetter(MTID_SC_MOBILE_USE_ITEM, NetMessage.EncodeProto(new UseItemResponse { error_code = code }), answered: MTID_CS_MOBILE_USE_ITEM);

        IEnumerable<(long? Uid, int? Item, string Name)> Cards() => transit.Letters
            .Where(letter => letter.Id == MTID_CS_MOBILE_USE_ITEM)
            .Select(letter => NetMessage.DecodeProto<MobileUseItemRequest>(letter.Body)!)
            .Select(card => ((long?)card.uid, (int?)card.item_id, card.new_nickname));
    }
}
