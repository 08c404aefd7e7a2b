namespace proto.userinfo;

public partial class UserFlyCutterInfo
{
    /// <summary>What the shop calls the grade; no message carries it.</summary>
    public int? grade_value => grade;
}
