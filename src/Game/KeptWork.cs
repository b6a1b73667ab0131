using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>
/// Files with results that do not change until the next build. They are computed only at the first start.
/// </summary>
static class KeptWork
{
    public static FileCache Pictures { get; } = In("pictures");

    public static FileCache Meshes { get; } = In("meshes");

    static FileCache In(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(KeptWork).Module.ModuleVersionId:N}-{typeof(FileCache).Module.ModuleVersionId:N}");
}
