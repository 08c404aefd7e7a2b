/*
 * Shows another user's three lists in a window and, when it is disabled, notes the tab and the
 * scroll offset in the session's model, which keeps one such place, so that the window of a second
 * user replaces the place of the first.
 */
namespace Mochuan.Client.Features.ChessBook;

/// <summary>Another user's records. Opened again for the same user, it is where it was left.</summary>
public sealed class OthersChessListView(User user) : FGUIWindowBaseView
{
    public ChessListPanel Lists { get; private set; } = null!;

    public override bool allowDuplicate => false;

    protected override object _componentInfo => user.uid;

    protected override string TemplateAddress => "ui://ChessList/ChessListView";

    protected override void Bind(Template root)
    {
        root.Say("title", StrUtil.GetStr("{0}的棋谱", UserInfoHelp.GetUserShowName(user.country, user.userName, user.englishname)));
        root.OnClick("BackBtn", Back);
        Lists = Object.Add(new ChessListPanel(root, user, [ClickType.person1, ClickType.person2, ClickType.person3]));
        var place = NewChessBookListModel.Inst.Place;
        Lists.TabClickHandler(place.Uid == user.uid ? place.Type : ClickType.person2);
        // Comes after the tab is chosen, since that puts the rows already stored into the list and
        // gives the offset something to apply to.
        if (place.Uid == user.uid)
            Lists.Offset = place.Offset;
    }

    protected override void OnDisabled() => NewChessBookListModel.Inst.Place = (user.uid, Lists.Controller.currentType, Lists.Offset);
}
