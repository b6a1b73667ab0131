namespace Korvu.Engine.Storage;

/// <summary>
/// What ships with the game, by path without extension: files beside the program, and assets that the program describes
/// itself.
/// </summary>
public static class Resources
{
    static readonly Dictionary<string, Func<object>> Described = [];

    /// <summary>Makes an asset known; it is made anew for each load.</summary>
    public static void Register(string path, Func<object> make) => Described[path] = make;

    /// <summary>The described asset, or null where there is none of this type.</summary>
    public static T? Load<T>(string path) where T : class =>
        Described.TryGetValue(path, out var make) ? make() as T : null;

    public static bool Exists(string relativePath) =>
        System.IO.File.Exists(Path.Combine(AppContext.BaseDirectory, relativePath));

    /// <summary>
    /// The full name of a file that ships with the game; without it the game cannot go on, so the error names it.
    /// </summary>
    public static string File(string relativePath)
    {
        var path = Path.Combine(AppContext.BaseDirectory, relativePath);
        return System.IO.File.Exists(path) ? path : throw new AssetException(relativePath, "is missing");
    }
}
