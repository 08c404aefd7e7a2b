namespace Mochuan.Rules.Model;

/// <summary>What a rich comment holds.</summary>
public enum SP_RICHCOMMENT_T
{
    SP_RICHCOMMENT_ERROR = 0,
    SP_RICHCOMMENT_TEXT = 1,
    SP_RICHCOMMENT_VOICEMSG = 2,
}
