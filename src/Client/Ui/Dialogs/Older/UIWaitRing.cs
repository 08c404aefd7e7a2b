namespace Mochuan.Client.Ui.Dialogs;

/// <summary>The busy ring, one at a time: a ring that is there keeps its time.</summary>
public static class UIWaitRing
{
    public static void Show(double timer = 3)
    {
        if (WindowManger.Inst.Find<Ring>() is null)
            Ring.Show(timer);
    }

    public static void Hide() => Ring.Close();
}
