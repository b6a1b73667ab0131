using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>
/// Stores painted pictures and computed meshes in files, so that only the first start of a new build creates them.
/// </summary>
static class BuildCache
{
    public static FileCache Pictures { get; } = CreateCache("pictures");

    public static FileCache Meshes { get; } = CreateCache("meshes");

    static FileCache CreateCache(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(BuildCache).Module.ModuleVersionId:N}-{typeof(FileCache).Module.ModuleVersionId:N}");
}
