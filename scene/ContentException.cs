using System.Xml;
using System.Xml.Linq;

namespace Scene;

/// <summary>A file of the game's content that cannot be used as it stands. The message names the file and the line.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string file, int line, string message, Exception? inner = null)
        : base(line > 0 ? $"{file}({line}): {message}" : $"{file}: {message}", inner) => File = file;

    public string File { get; }

    /// <summary>At this place or, for one that was made from another file, at the nearest place that was written in this one.</summary>
    public static ContentException At(string file, XObject place, string message)
    {
        for (var current = place; current is not null; current = current.Parent)
        {
            if (current is IXmlLineInfo info && info.HasLineInfo())
            {
                return new ContentException(file, info.LineNumber, message);
            }
        }

        return new ContentException(file, 0, message);
    }
}
