namespace Mochuan.Client.App;

public sealed partial class SceneMgr
{
    /// <summary>Destroys the panels that belong to no stack.</summary>
    public void DeleteObjFromUI()
    {
        foreach (var panel in AppUIManager.Inst.ShownViews.OfType<UIBase>().Where(panel => panel.IsFree).ToArray())
            panel.TakeOff();
    }
}
