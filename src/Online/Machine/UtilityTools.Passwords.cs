using System.Security.Cryptography;

namespace Mochuan.Online;

public static partial class UtilityTools
{
    /// <summary>Both key and IV; saved passwords stay readable only while the setting stays the same.</summary>
    static byte[] m_strKey => Encoding.ASCII.GetBytes(ServiceSettings.Inst.Key("savedPasswords"));

    public static string MD5_32(string str) => FileMD5Helper.OfText(str);

    /// <summary>Hides a saved password. In spite of its name this can be undone: it is DES.</summary>
    public static string MD5Encrypt(string pToEncrypt)
    {
        using var des = DES.Create();
        des.Key = m_strKey;
        return Convert.ToHexString(des.EncryptCbc(Encoding.UTF8.GetBytes(pToEncrypt), m_strKey));
    }

    /// <summary>Empty for a text that <see cref="MD5Encrypt"/> has not written.</summary>
    public static string MD5Decrypt(string pToDecrypt)
    {
        try
        {
            using var des = DES.Create();
            des.Key = m_strKey;
            return Encoding.UTF8.GetString(des.DecryptCbc(Convert.FromHexString(pToDecrypt), m_strKey));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return "";
        }
    }
}
