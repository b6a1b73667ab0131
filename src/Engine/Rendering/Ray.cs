namespace Korvu.Engine.Rendering;

/// <summary>A half line, such as the one below the pointer. Its direction has the length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where it meets the plane through a point; null where it runs beside it or away from it.</summary>
    public Vector3? Meet(Vector3 point, Vector3 normal)
    {
        var distance = Vector3.Dot(point - Origin, normal) / Vector3.Dot(Direction, normal);
        return distance >= 0 && float.IsFinite(distance) ? At(distance) : null;
    }
}
