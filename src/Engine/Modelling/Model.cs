/*
 * Builds each part for the same rig, then appends the vertices and triangles to one mesh. Each
 * part numbers its vertices and bones from zero, so both are renumbered on the way. The low-detail
 * meshes are joined by the same method, level by level.
 */
namespace Korvu.Engine.Modelling;

/// <summary>Joins the parts of a model into one mesh, so that a single draw call is enough.</summary>
public static class Model
{
    public static Mesh Join(string name, Rig rig, params IEnumerable<IModelPart> parts) =>
        Join(name, rig, parts.Select(part => part.Build(rig)).ToList());

    static Mesh Join(string name, Rig rig, List<Mesh> meshes)
    {
        var boneNames = meshes.SelectMany(mesh => mesh.BoneNames).Distinct().ToArray();
        var joined = new Mesh(name) { BoneNames = boneNames, BindPoses = [.. boneNames.Select(rig.GetBindPose)] };
        foreach (var mesh in meshes)
        {
            // If earlier parts have 100 vertices, index 5 of this part becomes 105.
            var firstVertexIndex = joined.Vertices.Count;
            foreach (var vertex in mesh.Vertices)
                joined.AddVertex(vertex with { BoneIndices = RenumberBones(vertex.BoneIndices, mesh.BoneNames) });
            for (var i = 0; i < mesh.Indices.Count; i += 3)
                joined.AddTriangle(firstVertexIndex + mesh.Indices[i], firstVertexIndex + mesh.Indices[i + 1],
                    firstVertexIndex + mesh.Indices[i + 2]);
        }
        // A part without a coarser mesh contributes its current one again. The recursion ends when
        // no part has a coarser mesh.
        if (meshes.Exists(mesh => mesh.LowDetailMesh is not null))
            joined.LowDetailMesh =
                Join(name + " from afar", rig, meshes.ConvertAll(mesh => mesh.LowDetailMesh ?? mesh));
        return joined;

        uint RenumberBones(uint oldIndexes, string[] oldBoneNames)
        {
            var newIndexes = 0u;
            // Four bone numbers are packed into one value, 8 bits each. If the old bones 0, 1 and
            // 2 are now 3, 5 and 7, 0x00000201 becomes 0x03030705.
            for (var shift = 0; shift < 32; shift += 8)
            {
                var boneName = oldBoneNames[oldIndexes >> shift & 0xFF];
                newIndexes |= (uint)Array.IndexOf(boneNames, boneName) << shift;
            }
            return newIndexes;
        }
    }
}
