using Korvu.Engine.Colliders;
using Korvu.Environment;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Marks the position of an anchor, on a canvas or in the arena.</summary>
public sealed class AnchorMarker : Component
{
    const float MaxRaycastDistance = 50, DefaultSize = 150;

    public OverlayAnchor anchor;
    public AnchorReplicationSpace space;

    /// <summary>A fixed id. If it is set, later changes of the id are ignored.</summary>
    public string instanceID = "";
    public bool registerOnStart = true;

    /// <summary>Together with the anchor, this identifies the marker.</summary>
    public string InstanceID { get; private set; } = "";

    public bool registered { get; private set; }

    static Camera? ArenaCamera => World.Current.Find<EnvironmentManager>()?.environmentCamera.OrNull();

    public void SetMarkerAnchor(OverlayAnchor _anchor) => anchor = _anchor;

    public void SetMarkerInstanceID(string _id) => InstanceID = _id;

    public void SetManualRegister(bool _registerManually) => registerOnStart = !_registerManually;

    public void ManualRegister()
    {
        if (!registered)
            Register();
    }

    public void Register()
    {
        if (instanceID.Length > 0)
            InstanceID = instanceID;
        AnchorRegistry.RegisterAnchor(anchor, this, InstanceID);
        registered = true;
    }

    public void Deregister()
    {
        // A second copy of the card may have registered the same anchor since.
        if (registered && AnchorRegistry.TryGetAnchorMarker(anchor, out var found, InstanceID) && found == this)
            AnchorRegistry.DeregisterAnchor(anchor, this, InstanceID);
        registered = false;
    }

    /// <summary>In pixels from the lower left corner of the screen.</summary>
    public Vector2 GetAnchorPositionSS()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return area.ToScreen(Vector2.Zero);
        var camera = space == AnchorReplicationSpace.World ? ArenaCamera : World.Stage.MainCamera;
        return camera?.WorldToScreen(Object.Position) is { } point ? new(point.X, point.Y) : Vector2.Zero;
    }

    public Vector3 GetAnchorPositionWS() =>
        space == AnchorReplicationSpace.World ? Object.Position : ConvertSSPositionToWS();

    /// <summary>The position in the arena that is under this marker on the screen.</summary>
    public Vector3 ConvertSSPositionToWS()
    {
        if (ArenaCamera is not { } camera)
            return Vector3.Zero;
        var ray = camera.ScreenToRay(GetAnchorPositionSS());
        return World.Colliders.Raycast(ray, uint.MaxValue, MaxRaycastDistance)?.Point
            ?? ray.Intersect(Vector3.Zero, Vector3.UnitY)
            ?? ray.Origin + ray.Direction;
    }

    /// <summary>The area around the marker that a highlight has to show.</summary>
    public Rect GetSSRect() => Get<RectTransform>()?.Rect ?? new Rect(Vector2.Zero, new(DefaultSize));

    /// <summary>The screen area of the whole marked object. The marker itself may be at its edge.</summary>
    internal Rect GetSubjectSS()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return ScreenAreas.Of(area);
        if (ArenaCamera is { } arenaCamera && Object.GetInParents<BoxCollider>() is { } collider)
            // Enlarged cards and the numbers of a fighter extend beyond the collider, so they are included too.
            return ScreenAreas.BoundsOf([.. ScreenAreas.Corners(collider, arenaCamera),
                .. Object.GetInParents<CardAnchorSet>()?.cardAnchors.Select(static marker =>
                    marker.GetAnchorPositionSS())
                    ?? [],
                .. Object.GetInParents<BoardCreature>()?.cardRender is { } fighter
                    ? GetCorners(fighter.attackIcon).Concat(GetCorners(fighter.healthIcon)) : []]);
        var place = GetAnchorPositionSS();
        return new(place, place);

        static Vector2[] GetCorners(Graphic number) =>
            ScreenAreas.Of(number.RectTransform) is var area ? [area.Min, area.Max] : [];
    }

    protected override void Start()
    {
        if (registerOnStart)
            ManualRegister();
    }

    protected override void OnDestroy() => Deregister();
}
