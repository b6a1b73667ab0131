/*
 * Resolves two kinds of resources: objects made by functions that Register stores under a path,
 * and files below the program's own directory.
 */
namespace Korvu.Engine.Storage;

/// <summary>Finds files that ship with the game, and assets that are registered in code.</summary>
public static class Resources
{
    static readonly Dictionary<string, Func<object>> Creators = [];

    public static void Register(string path, Func<object> create) => Creators[path] = create;

    /// <summary>
    /// Runs the registered function on every call and caches nothing here. An unknown path or a
    /// result of another type gives null.
    /// </summary>
    public static T? Load<T>(string path) where T : class =>
        Creators.TryGetValue(path, out var create) ? create() as T : null;

    public static bool FileExists(string relativePath) =>
        System.IO.File.Exists(Path.Combine(AppContext.BaseDirectory, relativePath));

    public static string GetFilePath(string relativePath)
    {
        var fullPath = Path.Combine(AppContext.BaseDirectory, relativePath);
        return System.IO.File.Exists(fullPath) ? fullPath : throw new AssetException(relativePath, "is missing");
    }
}
