using System.Runtime.InteropServices;
using Korvu.Engine.Storage;

namespace Korvu.Engine.Modelling;

/// <summary>Saves meshes that take a long time to create.</summary>
public sealed class MeshCache(FileCache files)
{
    public Mesh GetOrCreate(string name, Func<Mesh> make) => files.GetOrCreate(name + ".mesh",
        static stream => Read(new BinaryReader(stream)), make,
        static (stream, mesh) => Write(new BinaryWriter(stream), mesh));

    static void Write(BinaryWriter to, Mesh mesh)
    {
        to.Write(mesh.Name);
        to.Write(mesh.Bones.Length);
        foreach (var bone in mesh.Bones)
            to.Write(bone);
        WriteAll<Matrix4x4>(to, mesh.BindPoses);
        WriteAll<Vertex>(to, CollectionsMarshal.AsSpan(mesh.Vertices));
        WriteAll<ushort>(to, CollectionsMarshal.AsSpan(mesh.Triangles));
        to.Write(mesh.LowDetail is not null);
        if (mesh.LowDetail is not null)
            Write(to, mesh.LowDetail);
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
            mesh.LowDetail = Read(from);
        return mesh;
    }

    static void WriteAll<T>(BinaryWriter to, ReadOnlySpan<T> items) where T : unmanaged
    {
        to.Write(items.Length);
        to.Write(MemoryMarshal.AsBytes(items));
    }

    static T[] ReadAll<T>(BinaryReader from) where T : unmanaged
    {
        var items = new T[from.ReadInt32()];
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
