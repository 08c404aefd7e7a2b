namespace Mochuan.Client.Features.Tasks;

/// <summary>The big prize of the wheel: its picture opens, and then tells what was won.</summary>
/// <param name="closed">The address of the first picture.</param>
/// <param name="opened">The address of the second one.</param>
public sealed class BigPrizeView(string words, string closed, string opened) : FGUIWindowBaseView
{
    const double SecondsUntilOpen = 0.8;

    protected override string TemplateAddress => "ui://Lottery/BigPrize";

    protected override void Bind(Template root)
    {
        root.Say("desc", words);
        root.Child<Picture>("iconColse").Address = closed;
        root.Child<Picture>("iconOpen").Address = opened;
        root.OnClick("OkButton", Close);
        Delay(SecondsUntilOpen, () => root.Pages("opened").Page = 1);
        if (XmlSetting.Inst.m_AnimationAudio)
            ShareSounds.Inst.PlaySound(GameResPath.TaskResult);
    }
}
