using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Mochuan.Client.App;
using Mochuan.Client.Ui.Dialogs;
using Mochuan.Runtime;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Ui;

public sealed class ChangeNameTests : StageFixture
{
    [AvaloniaFact]
    public void The_answer_about_an_older_name_does_not_free_the_new_one()
    {
        using var server = new WebServer { Answer = _ => """{ "result": 0 }"""u8.ToArray() };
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
    }
}
