using System.Text;

namespace Vek.Core.Texts;

public static class Tools
{
    /// <summary>Returns the MD5 hash of the string's ASCII bytes as 32 uppercase hex digits.</summary>
    public static string MD5(string input) =>
        Convert.ToHexString(System.Security.Cryptography.MD5.HashData(Encoding.ASCII.GetBytes(input)));
}
