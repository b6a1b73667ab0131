using System.Text.Json;
using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Vector icons. Each fits into a square with sides of <see cref="Size"/>.</summary>
public static class Icons
{
    public const int Size = 512;

    static readonly Lazy<Dictionary<string, Lazy<SKPath>>> IconsByName = new(Read);

    public static IReadOnlyCollection<string> Names => IconsByName.Value.Keys;

    public static SKPath Get(string name) =>
        TryGet(name, out var path) ? path : throw new KeyNotFoundException($"There is no icon \"{name}\".");

    public static bool TryGet(string name, [NotNullWhen(true)] out SKPath? path)
    {
        path = IconsByName.Value.GetValueOrDefault(name)?.Value;
        return path is not null;
    }

    static Dictionary<string, Lazy<SKPath>> Read()
    {
        const string file = "art/icons/game-icons.json";
        var content = File.ReadAllBytes(Resources.GetFilePath(file));
        try
        {
            // Each icon is parsed when it is first used, because the game needs only a few of the thousands.
            return JsonDocument.Parse(content).RootElement.GetProperty("icons").EnumerateObject()
                .ToDictionary(icon => icon.Name,
                    icon => new Lazy<SKPath>(() => Parse(icon.Value.GetProperty("body").GetString()!)));
        }
        catch (JsonException)
        {
            throw new AssetException(file, "is damaged");
        }
    }

    /// <summary>Reads the SVG code of an icon, which contains a single path.</summary>
    static SKPath Parse(string svg)
    {
        var start = svg.IndexOf(" d=\"", StringComparison.Ordinal) + 4;
        return SKPath.ParseSvgPathData(svg[start..svg.IndexOf('"', start)]);
    }
}
