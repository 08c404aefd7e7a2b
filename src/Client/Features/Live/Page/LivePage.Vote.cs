using Mochuan.Client.Features.Guess;

namespace Mochuan.Client.Features.Live;

/// <summary>The form that the page takes in a room whose watchers guess the next move.</summary>
public sealed partial class LivePage
{
    GuessNextView? votePanel;

    /// <summary>Runs after each drawing of the board, which takes the letters off it.</summary>
    void SetGuessNext()
    {
        if (!LiveInfo.IsGuessNextHandRoom)
        {
            Root.Pages("GuessNext").Page = Root.Pages("PhrasesOnly").Page = 0;
            return;
        }
        var model = GuessNextHandController.Inst.Model;
        votePanel ??= AddVotePanel();
        Root.Pages("GuessNext").Page = votePanel.ShowsChat ? 2 : 1;
        Root.Pages("PhrasesOnly").Page = model.IsAllowFreeChat ? 0 : 1;
        Root.Say("DetailsTitle", model.Title);
        if (model is { Answer: null, Title.Length: > 0 })
            Root.Say("CurRound", StringHelper.Dotted(model.Title, StrUtil.GetStr("第{0}手", controller.Try.CurRoundNumInt)));
        if (controller.Try.GameRound == GrandStandController.MoveCount)
            ShowBoardFloatLayer(votePanel.Marks, bindEvent: false);
    }

    /// <summary>Other rooms do without the panel, so it is loaded only here.</summary>
    GuessNextView AddVotePanel()
    {
        var panel = Root.Child<Template>("GuessNext");
        panel.Address = "ui://Grandstand/GuessNext";
        var view = Object.Add(new GuessNextView(panel));
        view.TabChanged += controller.Refresh;
        return view;
    }
}
