using System.Text.Json;
using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>Vector icons, each drawn in a square whose sides have the length <see cref="Size"/>.</summary>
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
        const string relativePath = "art/icons/game-icons.json";
        var json = File.ReadAllBytes(Resources.GetFilePath(relativePath));
        try
        {
            // Each icon is parsed when it is first used, because the game needs only a few of the thousands.
            return JsonDocument.Parse(json).RootElement.GetProperty("icons").EnumerateObject()
                .ToDictionary(icon => icon.Name,
                    icon => new Lazy<SKPath>(() => ParsePath(icon.Value.GetProperty("body").GetString()!)));
        }
        catch (JsonException)
        {
            throw new AssetException(relativePath, "is damaged");
        }
    }

    static SKPath ParsePath(string svg)
    {
        var pathStart = svg.IndexOf(" d=\"", StringComparison.Ordinal) + 4;
        return SKPath.ParseSvgPathData(svg[pathStart..svg.IndexOf('"', pathStart)]);
    }
}
