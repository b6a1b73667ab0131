/*
 * Keeps each mesh in a file of its own, inside a folder for the current version. The constructor
 * prepares that folder and deletes version folders that have long been unused. GetOrMake reads the
 * file if it can, and otherwise makes the mesh and tries to save it, so unusable storage costs
 * time but does not stop the caller. Write and Read must handle the same fields in the same order.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Modelling;

/// <summary>Keeps meshes that take long to make in files, for as long as the code that makes them stays the same.</summary>
public sealed class MeshStore
{
    static readonly TimeSpan KeepUnused = TimeSpan.FromDays(30);

    readonly string folder;

    /// <summary>The version names the code: a mesh of another version is made anew.</summary>
    public MeshStore(string parent, string version)
    {
        folder = Path.Combine(parent, version);
        try
        {
            Directory.CreateDirectory(folder);
            // The write time serves as the time of last use. It must be renewed before the loop,
            // which would otherwise delete this very folder after a break of, say, 31 days.
            Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
            foreach (var other in new DirectoryInfo(parent).EnumerateDirectories())
                if (DateTime.UtcNow - other.LastWriteTimeUtc > KeepUnused)
                    other.Delete(recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{folder}' cannot be used, so meshes are made anew each time: {error.Message}");
        }
    }

    public Mesh GetOrMake(string name, Func<Mesh> make)
    {
        var file = Path.Combine(folder, name + ".mesh");
        // Any failure counts as a missing file, including content that is cut short or makes no
        // sense.
        try
        {
            if (File.Exists(file))
                return Read(new BinaryReader(new MemoryStream(File.ReadAllBytes(file))));
        }
        catch (Exception error)
        {
            Log.Warning($"'{file}' cannot be read and is made anew: {error.Message}");
        }

        // This call is outside the try blocks, so errors in making the mesh reach the caller.
        var mesh = make();
        try
        {
            Save(mesh, file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{file}' cannot be kept: {error.Message}");
        }
        return mesh;
    }

    static void Save(Mesh mesh, string file)
    {
        using var content = new MemoryStream();
        Write(new BinaryWriter(content), mesh);
        // Another game may be reading: it must find all of the file or none of it.
        var temporary = $"{file}.{Guid.NewGuid():N}";
        // The unique name keeps two writers apart, and the finished file then takes the final name
        // in one step.
        File.WriteAllBytes(temporary, content.ToArray());
        File.Move(temporary, file, overwrite: true);
    }

    static void Write(BinaryWriter to, Mesh mesh)
    {
        to.Write(mesh.Name);
        to.Write(mesh.Bones.Length);
        foreach (var bone in mesh.Bones)
            to.Write(bone);
        WriteAll<Matrix4x4>(to, mesh.BindPoses);
        WriteAll<Vertex>(to, CollectionsMarshal.AsSpan(mesh.Vertices));
        WriteAll<ushort>(to, CollectionsMarshal.AsSpan(mesh.Triangles));
        // The flag tells Read whether a distant mesh follows, which may have a distant mesh of its
        // own.
        to.Write(mesh.Distant is not null);
        if (mesh.Distant is not null)
            Write(to, mesh.Distant);
    }

    static Mesh Read(BinaryReader from)
    {
        var name = from.ReadString();
        var bones = new string[from.ReadInt32()];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = from.ReadString();
        var mesh = new Mesh(name) { Bones = bones, BindPoses = ReadAll<Matrix4x4>(from) };
        mesh.Vertices.AddRange(ReadAll<Vertex>(from));
        mesh.Triangles.AddRange(ReadAll<ushort>(from));
        if (from.ReadBoolean())
            mesh.Distant = Read(from);
        return mesh;
    }

    static void WriteAll<T>(BinaryWriter to, ReadOnlySpan<T> items) where T : unmanaged
    {
        to.Write(items.Length);
        to.Write(MemoryMarshal.AsBytes(items));
    }

    static T[] ReadAll<T>(BinaryReader from) where T : unmanaged
    {
        // The stored length counts items, not bytes.
        var items = new T[from.ReadInt32()];
        // If the file ends too early, this throws, and GetOrMake makes the mesh anew.
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
