using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>Files with painted pictures and computed meshes, which are valid for one build of the game.</summary>
static class FileCaches
{
    public static FileCache Pictures { get; } = CreateCache("pictures");

    public static FileCache Meshes { get; } = CreateCache("meshes");

    static FileCache CreateCache(string folder) => new(Path.Combine(DataFolder.Path, folder),
        version: $"{typeof(FileCaches).Module.ModuleVersionId:N}-{typeof(FileCache).Module.ModuleVersionId:N}");
}
