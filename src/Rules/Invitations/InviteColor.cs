namespace Mochuan.Rules;

/// <summary>The inviter's stones. Links carry the number.</summary>
public enum InviteColor
{
    Nigiri = 0,
    Black = 1,
    White = 2,
}
