using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>Caches results that every start of the same build would otherwise compute again.</summary>
static class KeptWork
{
    public static KeptFiles Pictures { get; } = In("pictures");

    public static KeptFiles Meshes { get; } = In("meshes");

    static KeptFiles In(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(KeptWork).Module.ModuleVersionId:N}-{typeof(KeptFiles).Module.ModuleVersionId:N}");
}
