namespace Mochuan.Online.Net;

/// <summary>The commands of the side links, each kind bound to its connection.</summary>
public sealed class NetCommandsFactory : SessionSingleton<NetCommandsFactory>
{
    public MiscCommands MiscCommands { get; } = new(NetworkManager.Inst.ChatConnection);

    public RelationChainCommands RelationChainCommands { get; } = new(NetworkManager.Inst.TransitConnection);

    public TransitOtherCommands TransitOtherCommands { get; } = new(NetworkManager.Inst.TransitConnection);

    protected override void OnDisabled() => TransitOtherCommands.Abandon();
}
