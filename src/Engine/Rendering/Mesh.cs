/*
 * Keeps vertices and triangles in lists that can be filled without a window, and copies them to
 * graphics buffers when the mesh is first drawn. Prepare derives the bounds, bone radii and
 * missing outline normals from the lists, and Upload calls it before copying. After a change,
 * MarkChanged makes the next draw repeat both steps. Shadows use the same vertices with a coarser
 * index list, which is built at the first shadow draw after an upload. Buffers belong to one
 * window and are released through Gpu.FreeLater.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>Any thread can build a mesh.</summary>
public sealed class Mesh(string name)
{
    /// <summary>
    /// Indices are 16 bits wide, so the highest vertex number is 65535.
    /// </summary>
    public const int MaxVertices = ushort.MaxValue + 1;

    /// <summary>
    /// The edge length, in mesh units, of the cubes within which SimplifyTriangles merges vertices.
    /// </summary>
    const float MinShadowDetailSize = 0.2f;

    /// <summary>
    /// 0 means that the object does not exist.
    /// </summary>
    uint vertexArrayId, vertexBufferId, indexBufferId, shadowIndexBufferId;
    /// <summary>
    /// Counted in vertices and indices, not in bytes.
    /// </summary>
    int vertexCapacity, indexCapacity, shadowIndexCount;

    /// <summary>When the window with this number closes, the buffers are lost.</summary>
    int bufferWindowNumber;

    /// <summary>
    /// Separate from isPrepared, because the bounds may be needed before the mesh is drawn.
    /// </summary>
    bool needsUpload = true;
    bool isPrepared;

    /// <summary>
    /// Finalizers run on a thread of their own, where graphics calls are not possible, so Free just
    /// queues the ids.
    /// </summary>
    ~Mesh() => Free();

    public string Name { get; } = name;

    public List<Vertex> Vertices { get; } = [];

    public List<ushort> Indices { get; } = [];

    /// <summary>Replaces this mesh while the object is small on the screen. Must have the same bones.</summary>
    public Mesh? LowDetailMesh { get; set; }

    public string[] BoneNames { get; init; } = [];

    /// <summary>The matrix for each bone converts positions in the mesh to positions relative to the bone.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    public (Vector3 Center, float Radius) Bounds { get; private set; }

    /// <summary>The distance from each bone to its farthest vertex, or 0 if the bone moves no vertex.</summary>
    internal float[] BoneRadii { get; private set; } = [];

    /// <summary>
    /// Part of MeshRenderer.ChangeCount, which thereby reflects changes to the mesh.
    /// </summary>
    internal int Version { get; private set; }

    public int AddVertex(in Vertex vertex)
    {
        if (Vertices.Count == MaxVertices)
            throw new InvalidOperationException($"The mesh '{Name}' has more than {MaxVertices} vertices; split it.");
        Vertices.Add(vertex);
        return Vertices.Count - 1;
    }

    /// <summary>The corners must be in clockwise order, seen from the front.</summary>
    public void AddTriangle(int a, int b, int c)
    {
        Indices.Add((ushort)a);
        Indices.Add((ushort)b);
        Indices.Add((ushort)c);
    }

    public void Append(Mesh other, in Matrix4x4 pose, Color? newColor = null)
    {
        var indexOffset = Vertices.Count;
        Matrix4x4.Invert(pose, out var inverse);
        // With the inverse transpose, normals stay perpendicular to their surfaces even if the
        // pose scales the axes differently. This requires a pose that can be inverted.
        var normalMatrix = Matrix4x4.Transpose(inverse);
        foreach (var source in CollectionsMarshal.AsSpan(other.Vertices))
        {
            var vertex = source;
            vertex.Position = Vector3.Transform(source.Position, pose);
            vertex.Normal = Vector3.Normalize(Vector3.TransformNormal(source.Normal, normalMatrix));
            if (newColor is { } color)
                vertex.Color = color;
            AddVertex(vertex);
        }
        // A mirroring pose turns clockwise corners anticlockwise. Swapping the last two restores
        // the order: corners 0, 1, 2 with an offset of 10 become 10, 12, 11.
        var isMirrored = pose.GetDeterminant() < 0;
        for (var i = 0; i < other.Indices.Count; i += 3)
        {
            var (second, third) = isMirrored ? (2, 1) : (1, 2);
            AddTriangle(indexOffset + other.Indices[i], indexOffset + other.Indices[i + second],
                indexOffset + other.Indices[i + third]);
        }
    }

    /// <summary>
    /// The buffers keep the old contents until MarkChanged is called and the mesh is drawn again.
    /// </summary>
    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
    }

    /// <summary>Closes the gaps that the outline would otherwise have at sharp edges.</summary>
    public void PreventGapsInOutline()
    {
        // Vertices at a sharp edge share a position but not a normal, so an outline would move
        // them apart. Adding up the normals per position gives them a common direction: (1, 0, 0)
        // and (0, 1, 0) lead to about (0.71, 0.71, 0). Rounding lets tiny differences in position
        // count as equal.
        var normalSums = new Dictionary<Vector3, Vector3>(Vertices.Count);
        foreach (var vertex in Vertices)
            CollectionsMarshal.GetValueRefOrAddDefault(normalSums, Rounded(vertex.Position), out _) += vertex.Normal;
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
        {
            // Opposite normals cancel out and leave no direction to normalize, so such a vertex
            // keeps its own normal.
            var normalSum = normalSums[Rounded(vertex.Position)];
            vertex.SetOutlineNormal(
                normalSum.LengthSquared() < 1e-6f ? vertex.Normal : Vector3.Normalize(normalSum));
        }

        static Vector3 Rounded(Vector3 p) => new(MathF.Round(p.X, 4), MathF.Round(p.Y, 4), MathF.Round(p.Z, 4));
    }

    /// <summary>Must be called after changing a mesh that may already have been drawn.</summary>
    public void MarkChanged()
    {
        needsUpload = true;
        isPrepared = false;
        Version++;
    }

    internal void Draw() => Draw(isShadow: false);

    internal void DrawForShadow() => Draw(isShadow: true);

    /// <summary>Call this before reading <see cref="Bounds"/> or <see cref="BoneRadii"/>.</summary>
    internal void Prepare()
    {
        if (isPrepared)
            return;
        isPrepared = true;
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
            // 0 means that no outline normal has been set, for example by PreventGapsInOutline.
            if (vertex.PackedOutlineNormal == 0)
                vertex.SetOutlineNormal(vertex.Normal);
        }
        // The sphere encloses the bounding box: corners (-1, 0, 0) and (1, 2, 0) give the centre
        // (0, 1, 0) and a radius of about 1.41. Without the special case, an empty mesh would get
        // an infinite radius.
        Bounds = Vertices.Count == 0 ? default : ((min + max) / 2, Vector3.Distance(min, max) / 2);
        BoneRadii = MeasureBoneRadii();
    }

    float[] MeasureBoneRadii()
    {
        if (BoneNames.Length == 0)
            return [];
        // Weights go from 0 to 255. A bone whose weight is below minWeight hardly moves the vertex.
        const uint minWeight = 30;
        var radii = new float[BoneNames.Length];
        // Four weights and four bone numbers are packed as bytes, and the same shift selects a
        // matching pair. Weights of 0x50AF yield 175 at shift 0 and 80 at shift 8; the other two
        // are 0 and are skipped.
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
            for (var shift = 0; shift < 32; shift += 8)
                if ((vertex.BoneWeights >> shift & 0xFF) >= minWeight
                    && (vertex.BoneIndices >> shift & 0xFF) is var boneIndex)
                    radii[boneIndex] = MathF.Max(radii[boneIndex],
                        Vector3.Transform(vertex.Position, BindPoses[boneIndex]).Length());
        return radii;
    }

    unsafe void Draw(bool isShadow)
    {
        // This must come before the test for shadow indices, because Upload discards the old ones.
        if (needsUpload || bufferWindowNumber != Gpu.WindowNumber)
            Upload();
        if (Indices.Count == 0)
            return;
        if (isShadow && shadowIndexBufferId == 0)
            UploadShadowIndices();
        Rlgl.EnableVertexArray(vertexArrayId);
        // A vertex array remembers its index buffer, and normal and shadow draws share one array,
        // so the right buffer must be bound for each draw.
        Rlgl.EnableVertexBufferElement(isShadow ? shadowIndexBufferId : indexBufferId);
        Rlgl.DrawVertexArrayElements(0, isShadow ? shadowIndexCount : Indices.Count, null);
    }

    unsafe void UploadShadowIndices()
    {
        var shadowIndices = SimplifyTriangles();
        shadowIndexCount = shadowIndices.Count;
        Rlgl.EnableVertexArray(vertexArrayId);
        fixed (ushort* data = CollectionsMarshal.AsSpan(shadowIndices))
            shadowIndexBufferId = Rlgl.LoadVertexBufferElement(data, shadowIndices.Count * sizeof(ushort), false);
    }

    /// <summary>
    /// Replaces each vertex by the first one in its cube, then drops triangles that have collapsed
    /// or that repeat the same corners in the same order. The result refers to the existing
    /// vertices, so shadows need no vertex buffer of their own.
    /// </summary>
    List<ushort> SimplifyTriangles()
    {
        var vertexByCube = new Dictionary<(int, int, int), ushort>();
        var mergedInto = new ushort[Vertices.Count];
        for (var i = 0; i < mergedInto.Length; i++)
        {
            var scaled = Vertices[i].Position / MinShadowDetailSize;
            // At x = 0.05 and 0.15 vertices share cube 0, while 0.25 falls in cube 1. Floor puts
            // -0.05 in cube -1; a plain cast would merge it into cube 0.
            var cube = ((int)MathF.Floor(scaled.X), (int)MathF.Floor(scaled.Y), (int)MathF.Floor(scaled.Z));
            vertexByCube.TryAdd(cube, (ushort)i);
            mergedInto[i] = vertexByCube[cube];
        }
        var uniqueTriangles = new HashSet<(ushort, ushort, ushort)>();
        var shadowIndices = new List<ushort>();
        for (var i = 0; i < Indices.Count; i += 3)
        {
            var (a, b, c) = (mergedInto[Indices[i]], mergedInto[Indices[i + 1]], mergedInto[Indices[i + 2]]);
            if (a != b && b != c && c != a && uniqueTriangles.Add((a, b, c)))
                shadowIndices.AddRange([a, b, c]);
        }
        return shadowIndices;
    }

    unsafe void Upload()
    {
        Prepare();
        needsUpload = false;
        // Contents that still fit are written into the existing buffers.
        if (bufferWindowNumber != Gpu.WindowNumber
            || Vertices.Count > vertexCapacity || Indices.Count > indexCapacity)
        {
            // Free must run before bufferWindowNumber changes, because FreeLater needs the old
            // number to ignore ids from a closed window.
            Free();
            if (bufferWindowNumber != Gpu.WindowNumber)
                (bufferWindowNumber, vertexCapacity, indexCapacity) = (Gpu.WindowNumber, 0, 0);
            // The first allocation fits exactly, since many meshes stay as they are; later ones
            // leave room for growth. With a capacity of 100, 150 vertices lead to 300.
            vertexCapacity = vertexCapacity == 0 ? Vertices.Count : Math.Max(Vertices.Count, vertexCapacity) * 2;
            indexCapacity = indexCapacity == 0 ? Indices.Count : Math.Max(Indices.Count, indexCapacity) * 2;
            vertexArrayId = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(vertexArrayId);
            vertexBufferId = Rlgl.LoadVertexBuffer(null, vertexCapacity * sizeof(Vertex), true);
            indexBufferId = Rlgl.LoadVertexBufferElement(null, indexCapacity * sizeof(ushort), true);
            // Describes the vertex buffer that was bound just above and stores this in the bound
            // vertex array.
            SetVertexAttributes();
        }
        // These were derived from the old triangles; the next shadow draw builds new ones.
        FreeShadowIndices();
        fixed (Vertex* vertices = CollectionsMarshal.AsSpan(Vertices))
        fixed (ushort* indices = CollectionsMarshal.AsSpan(Indices))
        {
            Rlgl.EnableVertexArray(vertexArrayId);
            Rlgl.EnableVertexBufferElement(indexBufferId);
            Rlgl.UpdateVertexBuffer(vertexBufferId, vertices, Vertices.Count * sizeof(Vertex), 0);
            Rlgl.UpdateVertexBufferElements(indexBufferId, indices, Indices.Count * sizeof(ushort), 0);
        }
    }

    /// <summary>The order of the attributes must match the locations in Vertex.glsl.</summary>
    static unsafe void SetVertexAttributes()
    {
        const int Float = 0x1406, UnsignedByte = 0x1401, SignedByte = 0x1400;
        // Normalized bytes reach the shader as fractions, so a weight of 255 becomes 1. Bone
        // numbers are not normalized and keep their whole values.
        ReadOnlySpan<(string Field, int Components, int Type, bool Normalized)> attributes =
        [
            (nameof(Vertex.Position), 3, Float, false),
            (nameof(Vertex.Normal), 3, Float, false),
            (nameof(Vertex.Uv), 2, Float, false),
            (nameof(Vertex.Color), 4, UnsignedByte, true),
            (nameof(Vertex.BoneIndices), 4, UnsignedByte, false),
            (nameof(Vertex.BoneWeights), 4, UnsignedByte, true),
            (nameof(Vertex.PackedOutlineNormal), 4, SignedByte, true),
        ];
        for (var i = 0; i < attributes.Length; i++)
        {
            var (field, components, type, normalized) = attributes[i];
            Rlgl.SetVertexAttribute((uint)i, components, type, normalized, sizeof(Vertex),
                (int)Marshal.OffsetOf<Vertex>(field));
            Rlgl.EnableVertexAttribute((uint)i);
        }
    }

    void Free()
    {
        if (vertexArrayId == 0)
            return;
        // The ids are passed as a copy because the fields are cleared before the action runs. The
        // static lambda holds no reference to the mesh.
        Gpu.FreeLater(bufferWindowNumber, (vertexArrayId, vertexBufferId, indexBufferId), static ids =>
        {
            Rlgl.UnloadVertexArray(ids.vertexArrayId);
            Rlgl.UnloadVertexBuffer(ids.vertexBufferId);
            Rlgl.UnloadVertexBuffer(ids.indexBufferId);
        });
        vertexArrayId = 0;
        FreeShadowIndices();
    }

    void FreeShadowIndices()
    {
        if (shadowIndexBufferId != 0)
            Gpu.FreeLater(bufferWindowNumber, shadowIndexBufferId, Rlgl.UnloadVertexBuffer);
        shadowIndexBufferId = 0;
    }
}
