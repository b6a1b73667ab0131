using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>
/// Files with results that do not change until the next build. They are computed only at the first start.
/// </summary>
static class BuildCache
{
    public static FileCache Pictures { get; } = CreateCache("pictures");

    public static FileCache Meshes { get; } = CreateCache("meshes");

    static FileCache CreateCache(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(BuildCache).Module.ModuleVersionId:N}-{typeof(FileCache).Module.ModuleVersionId:N}");
}
