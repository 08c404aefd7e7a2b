namespace Mochuan.Client.Ui;

/// <summary>Paper over a new screen, from under which it fades in. Fading a board itself would blend it in a layer of its own in every frame.</summary>
sealed class Veil : Border
{
    public Veil() => IsHitTestVisible = false;
}
