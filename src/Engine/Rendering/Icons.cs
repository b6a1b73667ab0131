using System.Text.Json;
using Korvu.Engine.Storage;
using SkiaSharp;

namespace Korvu.Engine.Rendering;

/// <summary>
/// The icons of the game. Each is a path in a square of <see cref="Size"/>. Can be used on any thread.
/// </summary>
public static class Icons
{
    public const int Size = 512;

    static readonly Lazy<Dictionary<string, Lazy<SKPath>>> All = new(Read);

    public static IReadOnlyCollection<string> Names => All.Value.Keys;

    public static SKPath Get(string name) =>
        TryGet(name, out var path) ? path : throw new KeyNotFoundException($"There is no icon \"{name}\".");

    public static bool TryGet(string name, [NotNullWhen(true)] out SKPath? path)
    {
        path = All.Value.GetValueOrDefault(name)?.Value;
        return path is not null;
    }

    static Dictionary<string, Lazy<SKPath>> Read()
    {
        const string name = "art/icons/game-icons.json";
        var content = File.ReadAllBytes(Resources.File(name));
        try
        {
            // The paths are parsed when they are first used, because the game needs only a few of the thousands of
            // icons.
            return JsonDocument.Parse(content).RootElement.GetProperty("icons").EnumerateObject()
                .ToDictionary(icon => icon.Name,
                    icon => new Lazy<SKPath>(() => Parse(icon.Value.GetProperty("body").GetString()!)));
        }
        catch (JsonException)
        {
            throw new AssetException(name, "is damaged");
        }
    }

    /// <summary>Each icon consists of a single path.</summary>
    static SKPath Parse(string drawing)
    {
        var start = drawing.IndexOf(" d=\"", StringComparison.Ordinal) + 4;
        return SKPath.ParseSvgPathData(drawing[start..drawing.IndexOf('"', start)]);
    }
}
