using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Client.Core.Tools;

public static class HashUtils
{
    /// <summary>A number for a text, the same on every machine. It protects nothing.</summary>
#pragma warning disable CA5351 // Numbers made this way are known elsewhere; nothing secret hangs on them.
    public static int CreateMD5Int(string text) => BinaryPrimitives.ReadInt32LittleEndian(MD5.HashData(Encoding.ASCII.GetBytes(text)));
#pragma warning restore CA5351
}
