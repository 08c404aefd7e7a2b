namespace Mochuan.Rules;

/// <summary>What the push service sends.</summary>
public enum PushMessageId
{
    /// <summary>Its text is the JSON that a kit would hand over.</summary>
    Notification = 2001,
}
