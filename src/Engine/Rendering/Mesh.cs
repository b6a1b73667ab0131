using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>
/// A surface made of triangles. The corners of each triangle are in clockwise order, seen from the front. Any thread
/// can build a mesh. It is uploaded to the graphics card when it is first drawn.
/// </summary>
public sealed class Mesh(string name)
{
    /// <summary>The limit for one mesh, because indices have 16 bits.</summary>
    public const int MaxVertices = ushort.MaxValue + 1;

    /// <summary>Details smaller than this are left out of shadows, which have soft edges anyway.</summary>
    const float MinShadowDetail = 0.2f;

    uint vertexArray, vertexBuffer, indexBuffer, coarseIndexBuffer;
    int vertexCapacity, indexCapacity;
    int gpuSession, coarseIndexCount;
    bool needsUpload = true;
    bool isPrepared;

    ~Mesh() => Free();

    public string Name { get; } = name;

    public List<Vertex> Vertices { get; } = [];

    public List<ushort> Triangles { get; } = [];

    /// <summary>A simpler mesh with the same bones, which is drawn while the object is small on the screen.</summary>
    public Mesh? LowDetailMesh { get; set; }

    /// <summary>The names of the bones. Empty for a rigid mesh.</summary>
    public string[] Bones { get; init; } = [];

    /// <summary>For each bone, the transformation from the mesh to the bone in its neutral pose.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    /// <summary>A sphere around all vertices, in local coordinates.</summary>
    public (Vector3 Center, float Radius) Bounds { get; private set; }

    /// <summary>For each bone, the distance to the farthest vertex that it moves, or 0 if it moves none.</summary>
    internal float[] BoneRadii { get; private set; } = [];

    /// <summary>Increases with each call of <see cref="MarkChanged"/>.</summary>
    internal int Version { get; private set; }

    public int AddVertex(in Vertex vertex)
    {
        if (Vertices.Count == MaxVertices)
            throw new InvalidOperationException($"The mesh '{Name}' has more than {MaxVertices} vertices; split it.");
        Vertices.Add(vertex);
        return Vertices.Count - 1;
    }

    public void AddTriangle(int a, int b, int c)
    {
        Triangles.Add((ushort)a);
        Triangles.Add((ushort)b);
        Triangles.Add((ushort)c);
    }

    /// <summary>Adds a transformed copy of another mesh, optionally with another colour.</summary>
    public void Append(Mesh other, in Matrix4x4 pose, Color? newColor = null)
    {
        var start = Vertices.Count;
        Matrix4x4.Invert(pose, out var inverse);
        var normalPose = Matrix4x4.Transpose(inverse);
        foreach (var source in CollectionsMarshal.AsSpan(other.Vertices))
        {
            var vertex = source;
            vertex.Position = Vector3.Transform(source.Position, pose);
            vertex.Normal = Vector3.Normalize(Vector3.TransformNormal(source.Normal, normalPose));
            if (newColor is { } color)
                vertex.Color = color;
            AddVertex(vertex);
        }
        var mirrored = pose.GetDeterminant() < 0;
        for (var i = 0; i < other.Triangles.Count; i += 3)
        {
            var (b, c) = mirrored ? (2, 1) : (1, 2);
            AddTriangle(start + other.Triangles[i], start + other.Triangles[i + b], start + other.Triangles[i + c]);
        }
    }

    public void Clear()
    {
        Vertices.Clear();
        Triangles.Clear();
    }

    /// <summary>
    /// Prepares a mesh with sharp edges for outlines. Vertices at the same position get the same outline direction,
    /// because the outline would otherwise have gaps at the edges.
    /// </summary>
    public void SmoothOutline()
    {
        var sums = new Dictionary<Vector3, Vector3>(Vertices.Count);
        foreach (var vertex in Vertices)
            CollectionsMarshal.GetValueRefOrAddDefault(sums, Rounded(vertex.Position), out _) += vertex.Normal;
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
        {
            var sum = sums[Rounded(vertex.Position)];
            vertex.OutlineNormal = PackDirection(sum.LengthSquared() < 1e-6f ? vertex.Normal : Vector3.Normalize(sum));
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

    internal void Draw() => Draw(coarse: false);

    /// <summary>Draws a simplified shape for shadows.</summary>
    internal void DrawCoarse() => Draw(coarse: true);

    /// <summary>Calculates the bounds and missing outline directions after a change.</summary>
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
            if (vertex.OutlineNormal == 0)
                vertex.OutlineNormal = PackDirection(vertex.Normal);
        }
        Bounds = Vertices.Count == 0 ? default : ((min + max) / 2, Vector3.Distance(min, max) / 2);
        BoneRadii = MeasureBoneRadii();
    }

    float[] MeasureBoneRadii()
    {
        if (Bones.Length == 0)
            return [];
        // With less weight than this, out of 255, a bone hardly moves the vertex.
        const uint minWeight = 30;
        var radii = new float[Bones.Length];
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices))
            for (var shift = 0; shift < 32; shift += 8)
                if ((vertex.Weights >> shift & 0xFF) >= minWeight && (vertex.Bones >> shift & 0xFF) is var bone)
                    radii[bone] =
                        MathF.Max(radii[bone], Vector3.Transform(vertex.Position, BindPoses[bone]).Length());
        return radii;
    }

    unsafe void Draw(bool coarse)
    {
        if (needsUpload || gpuSession != Gpu.SessionNumber)
            Upload();
        if (Triangles.Count == 0)
            return;
        if (coarse && coarseIndexBuffer == 0)
            UploadCoarse();
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.EnableVertexBufferElement(coarse ? coarseIndexBuffer : indexBuffer);
        Rlgl.DrawVertexArrayElements(0, coarse ? coarseIndexCount : Triangles.Count, null);
    }

    unsafe void UploadCoarse()
    {
        var triangles = SimplifyTriangles();
        coarseIndexCount = triangles.Count;
        Rlgl.EnableVertexArray(vertexArray);
        fixed (ushort* data = CollectionsMarshal.AsSpan(triangles))
            coarseIndexBuffer = Rlgl.LoadVertexBufferElement(data, triangles.Count * sizeof(ushort), false);
    }

    /// <summary>Merges the vertices in each small cube. Returns the triangles that still have three corners.</summary>
    List<ushort> SimplifyTriangles()
    {
        var vertexByCube = new Dictionary<(int, int, int), ushort>();
        var mergedInto = new ushort[Vertices.Count];
        for (var i = 0; i < mergedInto.Length; i++)
        {
            var scaled = Vertices[i].Position / MinShadowDetail;
            var cube = ((int)MathF.Floor(scaled.X), (int)MathF.Floor(scaled.Y), (int)MathF.Floor(scaled.Z));
            vertexByCube.TryAdd(cube, (ushort)i);
            mergedInto[i] = vertexByCube[cube];
        }
        var uniqueTriangles = new HashSet<(ushort, ushort, ushort)>();
        var triangles = new List<ushort>();
        for (var i = 0; i < Triangles.Count; i += 3)
        {
            var (a, b, c) = (mergedInto[Triangles[i]], mergedInto[Triangles[i + 1]], mergedInto[Triangles[i + 2]]);
            if (a != b && b != c && c != a && uniqueTriangles.Add((a, b, c)))
                triangles.AddRange([a, b, c]);
        }
        return triangles;
    }

    unsafe void Upload()
    {
        Prepare();
        needsUpload = false;
        if (gpuSession != Gpu.SessionNumber || Vertices.Count > vertexCapacity || Triangles.Count > indexCapacity)
        {
            Free();
            if (gpuSession != Gpu.SessionNumber)
                (gpuSession, vertexCapacity, indexCapacity) = (Gpu.SessionNumber, 0, 0);
            // If the mesh has grown, it gets twice the space, because it will probably grow again.
            vertexCapacity = vertexCapacity == 0 ? Vertices.Count : Math.Max(Vertices.Count, vertexCapacity) * 2;
            indexCapacity = indexCapacity == 0 ? Triangles.Count : Math.Max(Triangles.Count, indexCapacity) * 2;
            vertexArray = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(vertexArray);
            vertexBuffer = Rlgl.LoadVertexBuffer(null, vertexCapacity * sizeof(Vertex), true);
            indexBuffer = Rlgl.LoadVertexBufferElement(null, indexCapacity * sizeof(ushort), true);
            DescribeVertex();
        }
        FreeCoarse();
        fixed (Vertex* vertices = CollectionsMarshal.AsSpan(Vertices))
        fixed (ushort* triangles = CollectionsMarshal.AsSpan(Triangles))
        {
            Rlgl.EnableVertexArray(vertexArray);
            Rlgl.EnableVertexBufferElement(indexBuffer);
            Rlgl.UpdateVertexBuffer(vertexBuffer, vertices, Vertices.Count * sizeof(Vertex), 0);
            Rlgl.UpdateVertexBufferElements(indexBuffer, triangles, Triangles.Count * sizeof(ushort), 0);
        }
    }

    /// <summary>The order of the attributes must match the locations in Vertex.glsl.</summary>
    static unsafe void DescribeVertex()
    {
        const int Float = 0x1406, UnsignedByte = 0x1401, SignedByte = 0x1400;
        ReadOnlySpan<(string Field, int Components, int Type, bool Normalized)> attributes =
        [
            (nameof(Vertex.Position), 3, Float, false),
            (nameof(Vertex.Normal), 3, Float, false),
            (nameof(Vertex.Uv), 2, Float, false),
            (nameof(Vertex.Color), 4, UnsignedByte, true),
            (nameof(Vertex.Bones), 4, UnsignedByte, false),
            (nameof(Vertex.Weights), 4, UnsignedByte, true),
            (nameof(Vertex.OutlineNormal), 4, SignedByte, true),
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
        if (vertexArray == 0)
            return;
        Gpu.FreeLater(gpuSession, (vertexArray, vertexBuffer, indexBuffer), static ids =>
        {
            Rlgl.UnloadVertexArray(ids.vertexArray);
            Rlgl.UnloadVertexBuffer(ids.vertexBuffer);
            Rlgl.UnloadVertexBuffer(ids.indexBuffer);
        });
        vertexArray = 0;
        FreeCoarse();
    }

    void FreeCoarse()
    {
        if (coarseIndexBuffer != 0)
            Gpu.FreeLater(gpuSession, coarseIndexBuffer, Rlgl.UnloadVertexBuffer);
        coarseIndexBuffer = 0;
    }

    /// <summary>
    /// Packs the direction of an outline into four bytes. The last byte determines whether the outline covers the
    /// surfaces that it touches, or stays behind them.
    /// </summary>
    internal static uint PackDirection(Vector3 v, bool staysBehind = false) =>
        PackComponent(v.X) | PackComponent(v.Y) << 8 | PackComponent(v.Z) << 16 | (staysBehind ? 0 : 0x7Fu) << 24;

    static uint PackComponent(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}
