namespace Korvu.Engine.Rendering;

/// <summary>A half line, such as the one below the pointer.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>How far along the ray a plane is; false where the ray runs beside it or away from it.</summary>
    public bool TryHitPlane(Vector3 point, Vector3 normal, out float distance)
    {
        var slope = Vector3.Dot(Direction, normal);
        distance = MathF.Abs(slope) < 1e-6f ? -1 : Vector3.Dot(point - Origin, normal) / slope;
        return distance >= 0;
    }
}
