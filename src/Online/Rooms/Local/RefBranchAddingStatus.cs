namespace Mochuan.Online;

/// <summary>Whether a study room's variation is a new one, on its way into the record, or one of the record's.</summary>
public enum RefBranchAddingStatus
{
    RBAS_NOT_ADDED = 0,
    RBAS_ADDING = 1,
    RBAS_ADDED = 2,
}
