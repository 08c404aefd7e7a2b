namespace Mochuan.Client.App;

/// <summary>What has a place of its own on the stage, a screen or a window, drawn by one template.</summary>
public abstract class StageView : Component
{
    /// <summary>The template that draws it: "ui://Package/Item", or a screen's name.</summary>
    protected abstract string TemplateAddress { get; }

    protected Template Root { get; private set; } = null!;

    protected StageLayer Layer { get; private set; } = null!;

    /// <summary>Hidden, a view keeps its state and gets no frames.</summary>
    internal bool Shown
    {
        get => Object.Active;
        set
        {
            Layer.Shown = value;
            Object.Active = value;
        }
    }

    /// <summary>Looks up the template's children, wires their clicks and shows the first state. Runs once.</summary>
    protected abstract void Bind(Template root);

    protected sealed override void OnCreated()
    {
        Bind(Root);
        ComingFeatures.Bind(Root);
    }

    /// <summary>Puts the view on top of its level; false, with a line in the log, when the template cannot be shown.</summary>
    internal bool PutOn(Stage stage, WindowLevel level, bool modal = false, double dimming = 0)
    {
        try
        {
            Root = Template.Load(TemplateAddress);
        }
        catch (Exception error)
        {
            LegacyQivwq.Log.Error($"{TemplateAddress} cannot be shown: {error.Message}");
            return false;
        }
        Layer = stage.Show(Root, level, modal, dimming);
        new SceneObject().Add(this);
        return true;
    }

    /// <summary>Takes the view off the stage at once; its object goes at the end of the frame.</summary>
    internal void TakeOff()
    {
        Layer.Close();
        Object.Active = false;
        Object.Destroy();
    }

    internal void BringToTop() => Layer.BringToTop();
}
