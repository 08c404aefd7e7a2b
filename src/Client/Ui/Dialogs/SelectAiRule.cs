namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Chooses one of several: the AI's grade or the handicap.</summary>
public sealed class SelectAiRule(string title, IReadOnlyList<string> texts, int chosen, Action<int> callBack) : FGUIWindowBaseView
{
    protected override string TemplateAddress => "ui://GameModeSelect/SelectAiRule";

    /// <param name="callBack">Gets the place of the chosen text.</param>
    /// <param name="chosen">The place to begin with; the first where the list has no such place.</param>
    public static void Show(string title, Action<int> callBack, IReadOnlyList<string> datalist, int chosen)
    {
        if (datalist.Count > 0)
            AppUIManager.Inst.OpenFGUIByWindow(new SelectAiRule(title, datalist, chosen, callBack));
    }

    protected override void Bind(Template root)
    {
        root.Say("title", title);
        var list = root.Child<StackPanel>("list");
        foreach (var text in texts)
            list.Children.Add(new RadioButton { Content = text });
        var choice = new Choice(list, () => { }) { Page = chosen };
        // Before the buttons, which would only press themselves.
        Layer.AddHandler(InputElement.KeyDownEvent, (_, e) =>
        {
            var isInList = e.Source is RadioButton;
            if (e.Key is Key.Up or Key.Down)
            {
                choice.Page += e.Key == Key.Up ? -1 : 1;
                var chosen = list.Children[choice.Page];
                chosen.BringIntoView();
                if (isInList)
                    chosen.Focus(NavigationMethod.Directional);
            }
            else if (isInList && e.Key == Key.Enter)
                Take();
            else
                return;
            e.Handled = true;
        }, RoutingStrategies.Tunnel);
        Layer.TappedOutside += Close;
        root.OnClick("hideBtn", Close);
        root.OnClick("confirmBtn", Take);

        void Take()
        {
            Close();
            callBack(choice.Page);
        }
    }
}
