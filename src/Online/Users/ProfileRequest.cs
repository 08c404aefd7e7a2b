namespace Mochuan.Online;

/// <summary>Whose page is to open, and from where: a private chat, a fly-cutter game or a match of seven games.</summary>
public sealed record ProfileRequest(User User, bool bIsPrivateChat = false, bool bIsFlyCut = false, bool bIs7FanQI = false);
