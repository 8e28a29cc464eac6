using System.Text;

namespace Vek.Core.Texts;

public static class Tools
{
    /// <summary>The digest of the text's ASCII bytes, as 32 upper-case hexadecimal digits.</summary>
    public static string MD5(string input) =>
        Convert.ToHexString(System.Security.Cryptography.MD5.HashData(Encoding.ASCII.GetBytes(input)));
}
