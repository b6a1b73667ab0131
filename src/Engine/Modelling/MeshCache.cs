/*
 * Converts meshes to and from a binary form so that a FileCache can keep them. GetOrCreate hands
 * the cache a reader, the caller's create function and a writer. Write and Read mirror each other
 * field by field, and both call themselves for the low-detail mesh, so a change to one needs the
 * same change in the other.
 */
using System.Runtime.InteropServices;
using Korvu.Engine.Storage;

namespace Korvu.Engine.Modelling;

public sealed class MeshCache(FileCache fileCache)
{
    public Mesh GetOrCreate(string name, Func<Mesh> create) => fileCache.GetOrCreate(name + ".mesh",
        static stream => Read(new BinaryReader(stream)), create,
        static (stream, mesh) => Write(new BinaryWriter(stream), mesh));

    static void Write(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        writer.Write(mesh.BoneNames.Length);
        foreach (var bone in mesh.BoneNames)
            writer.Write(bone);
        WriteArray<Matrix4x4>(writer, mesh.BindPoses);
        WriteArray<Vertex>(writer, CollectionsMarshal.AsSpan(mesh.Vertices));
        WriteArray<ushort>(writer, CollectionsMarshal.AsSpan(mesh.Indices));
        // The flag tells Read whether another mesh follows; the recursion ends at the first mesh
        // without a low-detail version.
        writer.Write(mesh.LowDetailMesh is not null);
        if (mesh.LowDetailMesh is not null)
            Write(writer, mesh.LowDetailMesh);
    }

    static Mesh Read(BinaryReader reader)
    {
        var name = reader.ReadString();
        var bones = new string[reader.ReadInt32()];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = reader.ReadString();
        var mesh = new Mesh(name) { BoneNames = bones, BindPoses = ReadArray<Matrix4x4>(reader) };
        mesh.Vertices.AddRange(ReadArray<Vertex>(reader));
        mesh.Indices.AddRange(ReadArray<ushort>(reader));
        if (reader.ReadBoolean())
            mesh.LowDetailMesh = Read(reader);
        return mesh;
    }

    static void WriteArray<T>(BinaryWriter writer, ReadOnlySpan<T> items) where T : unmanaged
    {
        writer.Write(items.Length);
        // Items are written as raw memory, so reordering the fields of Vertex changes the format.
        writer.Write(MemoryMarshal.AsBytes(items));
    }

    static T[] ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        // BinaryReader does not read ahead, so its base stream continues right after the length.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
