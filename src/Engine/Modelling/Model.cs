namespace Korvu.Engine.Modelling;

/// <summary>Combines several parts into one mesh, so that a single draw call is enough.</summary>
public static class Model
{
    public static Mesh Join(string name, Rig rig, params IEnumerable<IModelPart> parts) =>
        Join(name, rig, parts.Select(part => part.Build(rig)).ToList());

    static Mesh Join(string name, Rig rig, List<Mesh> meshes)
    {
        var bones = meshes.SelectMany(mesh => mesh.Bones).Distinct().ToArray();
        var joined = new Mesh(name) { Bones = bones, BindPoses = [.. bones.Select(rig.BindPose)] };
        foreach (var mesh in meshes)
        {
            var start = joined.Vertices.Count;
            foreach (var vertex in mesh.Vertices)
                joined.AddVertex(vertex with { Bones = Renumber(vertex.Bones, mesh.Bones) });
            for (var i = 0; i < mesh.Triangles.Count; i += 3)
                joined.AddTriangle(start + mesh.Triangles[i], start + mesh.Triangles[i + 1],
                    start + mesh.Triangles[i + 2]);
        }
        if (meshes.Exists(mesh => mesh.LowDetailMesh is not null))
            joined.LowDetailMesh =
                Join(name + " from afar", rig, meshes.ConvertAll(mesh => mesh.LowDetailMesh ?? mesh));
        return joined;

        uint Renumber(uint packedBones, string[] boneNames)
        {
            var renumbered = 0u;
            for (var shift = 0; shift < 32; shift += 8)
                renumbered |= (uint)Array.IndexOf(bones, boneNames[packedBones >> shift & 0xFF]) << shift;
            return renumbered;
        }
    }
}
