/*
 * Renders one JieShuoCellData into a template panel: title, plain comment, remarks and variations.
 * LoadJieShuo remembers the cell it drew last and compares the next one with it, so a load of
 * equal text changes nothing. The lines are split by type and go to two row renderers. A tapped
 * variation leaves as an event that carries its ChatInfo, so the board is moved elsewhere.
 */
namespace Mochuan.Client.Features.Chat;

/// <summary>Draws the commentary of one move into "ui://Study/JieShuoList".</summary>
public sealed class JieShuoList(Template panel)
{
    JieShuoModel.JieShuoCellData? shown;

    /// <summary>Tells the screen of a tapped variation, be it one of the commentary or of the chat: see <see cref="JieShuoModel.OpenRefbranch"/>.</summary>
    public static void OnClickReferBranchCell(ChatInfo entry) => Msgs.Inst.Fire(eEventType.GRANDSTAND_FGUI_ON_CLICK_REFER_BRANCH_ITEM, entry);

    /// <summary>A cell that says the same as the one shown leaves the list as it is, scrolled and all.</summary>
    public void LoadJieShuo(JieShuoModel.JieShuoCellData cell)
    {
        if (shown is not null && Words(shown).SequenceEqual(Words(cell)))
            return;
        // Before the first load shown is null, which differs from any round, so that load scrolls
        // home too. A remark added to the same move keeps the reader's place.
        if (shown?.viewRound != cell.viewRound)
            panel.Child<ScrollViewer>("Scroll").ScrollToHome();
        shown = cell;

        // A lookup gives an empty sequence for a missing key, so both lists can be filled
        // unconditionally. Its Count is the number of groups, 0 only when no valid line is left.
        var entries = cell.chatInfoList.Where(entry => entry.IsValid).ToLookup(entry => entry.iType == ChatInfo.Type.GuideRefBranch);
        panel.Say("RoundTitle", cell.roundTitle);
        panel.Say("LiveComment", cell.liveComment);
        panel.Child<TextBlock>("LiveComment").IsVisible = cell.liveComment.Length > 0;
        panel.Child<TextBlock>("NoComment").IsVisible = cell.liveComment.Length == 0 && entries.Count == 0;
        panel.Child<ItemsControl>("Comments").ShowRows(entries[false], "ui://Chat/ChatLine", ShowComment);
        panel.Child<ItemsControl>("Variations").ShowRows(entries[true], "ui://Study/Variation", ShowVariation);
    }

    /// <summary>
    /// The file id tells voice remarks apart whose text is equal or empty.
    /// </summary>
    static IEnumerable<string> Words(JieShuoModel.JieShuoCellData cell) =>
        [cell.roundTitle, cell.liveComment, .. cell.chatInfoList.Select(entry => entry.msg_content + entry.voice_fileid)];

    static void ShowComment(Template row, ChatInfo entry)
    {
        var speaker = entry.m_chatPlayerInfo;
        var name = speaker.szNick.Length == 0
            ? ""
            : ChatUtlity.GetUserTitleIcon(speaker) + ChatUtlity.GetNameJieShuo(speaker.member_type, StrUtil.GetStr("{0}：", speaker.szNick));
        var words = entry.iType is ChatInfo.Type.GuideVoice or ChatInfo.Type.GuideSQUserVoice
            ? StrUtil.GetStr("语音讲解 {0}秒", entry.voice_seconds)
            : entry.msg_content;
        row.Child<RichText>("Text").Markup = $"{name}[color={ChatList.InkOf(entry)}]{words}[/color]";
    }

    static void ShowVariation(Template row, ChatInfo entry)
    {
        // Branch numbers count from 0 and captions from 1: branch 0 reads 参考图1.
        row.Child<IconText>("Caption").Text = StrUtil.GetStr("参考图{0}", entry.branchInfo!.BranchNumber + 1);
        row.Child<RichText>("Text").Markup = entry.msg_content;
        row.OnClick("VariationBtn", () => OnClickReferBranchCell(entry));
    }
}
