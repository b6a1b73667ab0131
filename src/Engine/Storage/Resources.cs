namespace Korvu.Engine.Storage;

/// <summary>
/// Finds the game's assets by path. Some are files beside the program, and others are created by code.
/// </summary>
public static class Resources
{
    static readonly Dictionary<string, Func<object>> Creators = [];

    /// <summary>Registers an asset that is created by code each time it is loaded.</summary>
    public static void Register(string path, Func<object> create) => Creators[path] = create;

    /// <summary>Creates a registered asset. Returns null if there is none with this path and type.</summary>
    public static T? Load<T>(string path) where T : class =>
        Creators.TryGetValue(path, out var create) ? create() as T : null;

    public static bool FileExists(string relativePath) =>
        System.IO.File.Exists(Path.Combine(AppContext.BaseDirectory, relativePath));

    /// <summary>The full path of a file that ships with the game. Throws an exception if it is missing.</summary>
    public static string GetFilePath(string relativePath)
    {
        var path = Path.Combine(AppContext.BaseDirectory, relativePath);
        return System.IO.File.Exists(path) ? path : throw new AssetException(relativePath, "is missing");
    }
}
