using main_svr_adaptor;

namespace Mochuan.Client.Login;

/// <summary>Names by way of the main server.</summary>
public sealed partial class MainSvrAdapterService
{
    public void FillRegisterInfoOpTypeCheck() => FillRegisterInfo(new() { op_type = (int)FillRegisterInfoOpType.FillRegisterInfoOpTypeCheck });

    public void FillRegisterInfoOpTypeRegister(string nickname) =>
        FillRegisterInfo(new() { op_type = (int)FillRegisterInfoOpType.FillRegisterInfoOpTypeRegister, nickname = nickname });
}
