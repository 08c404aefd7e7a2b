namespace Mochuan.Client.Features.Lad;

/// <summary>Offers the membership for a locked problem.</summary>
public sealed class LadShowLockVip() : LadShowVip("这道题是VIP专享，开通后即可解锁全部题库和答案。");
