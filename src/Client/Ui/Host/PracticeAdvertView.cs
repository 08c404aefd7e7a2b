namespace Mochuan.Client.Ui;

/// <summary>The practice service's advert: a card that ends by itself. Closed earlier, it counts as not watched.</summary>
public sealed class PracticeAdvertView(Action watched) : FGUIWindowBaseView
{
    public const int Seconds = 3;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://Alert/PracticeAdvert";

    protected override void Bind(Template root)
    {
        root.OnClick("skipAdvert", Close);
        this.CountDown(root.Child<TextBlock>("countDown"), Seconds);
        Delay(Seconds, () =>
        {
            Close();
            watched();
        });
    }
}
