using System.Xml;
using System.Xml.Linq;

namespace Scene;

/// <summary>A file of the game's content that cannot be used as it stands. The message names the file and the line.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string file, int line, string message, Exception? inner = null)
        : base(line > 0 ? $"{file}({line}): {message}" : $"{file}: {message}", inner)
    {
        File = file;
        Line = line;
    }

    public string File { get; }

    public int Line { get; }

    public static ContentException At(string file, XObject place, string message) =>
        new(file, place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber : 0, message);
}
