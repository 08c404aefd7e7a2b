namespace Mochuan.Client.Features.Lad;

/// <summary>How many are about.</summary>
public sealed partial class LADChoiceData
{
    public int GetLADTotalNum() => fieldInfoList.Sum(field => field.people_num ?? 0);
}
