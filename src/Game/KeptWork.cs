using Korvu.Engine.Storage;

namespace Korvu.Game;

/// <summary>What every start of the same build would make again.</summary>
static class KeptWork
{
    public static KeptFiles Pictures { get; } = In("pictures");

    public static KeptFiles Meshes { get; } = In("meshes");

    static KeptFiles In(string folder) => new(Path.Combine(DataFolder.Path, folder),
        $"{typeof(KeptWork).Module.ModuleVersionId:N}-{typeof(KeptFiles).Module.ModuleVersionId:N}");
}
