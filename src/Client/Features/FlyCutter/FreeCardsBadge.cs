namespace Mochuan.Client.Features.FlyCutter;

/// <summary>Keeps the count of the free cards on the home page's entry.</summary>
sealed class FreeCardsBadge(Badge badge) : Component
{
    protected override void OnCreated()
    {
        var cards = ItemMgrController.Inst;
        cards.ActionMultiFreeCount += Show;
        WhenDestroyed(() => cards.ActionMultiFreeCount -= Show);
    }

    protected override void OnEnabled() => ItemMgrController.Inst.GetMultiFreeRequest();

    void Show() => badge.Count = ItemMgrController.Inst.Count;
}
