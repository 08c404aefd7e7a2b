/*
 * Formats the end of the gold or platinum membership, without leading zeros.
 */
namespace Mochuan.Online;

/// <summary>Dates as texts.</summary>
public sealed partial class User
{
    public string VipEndTime => CommonTool.UnixToDataTime(member_end_date).ToString("yyyy-M-d", CultureInfo.InvariantCulture);
}
