using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>Caches results that every start of the same build would otherwise compute again.</summary>
static class KeptWork
{
    public static FileCache Pictures { get; } = In("pictures");

    public static FileCache Meshes { get; } = In("meshes");

    static FileCache In(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(KeptWork).Module.ModuleVersionId:N}-{typeof(FileCache).Module.ModuleVersionId:N}");
}
