using Korvu.Engine.Colliders;
using Korvu.Environment;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Marks a place to which the tutorial can point, on a canvas or in the 3D arena.</summary>
public sealed class AnchorMarker : Component
{
    const float MaxRaycastDistance = 50, DefaultSize = 150;

    public OverlayAnchor anchor;
    public AnchorReplicationSpace space;

    /// <summary>If this is set, it replaces <see cref="InstanceID"/> when the marker is registered.</summary>
    public string instanceID = "";
    public bool registerOnStart = true;

    /// <summary>The id of the card that the marker is on. Empty for markers that are not on a card.</summary>
    public string InstanceID { get; private set; } = "";

    public bool registered { get; private set; }

    static Camera? ArenaCamera => World.Current.Find<EnvironmentManager>()?.environmentCamera.NullIfDestroyed();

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
        // If the card is visible twice, the marker on its other copy may be registered instead of this one.
        if (registered && AnchorRegistry.TryGetAnchorMarker(anchor, out var registeredMarker, InstanceID)
            && registeredMarker == this)
            AnchorRegistry.DeregisterAnchor(anchor, this, InstanceID);
        registered = false;
    }

    /// <summary>The position in screen space (SS), in pixels from the lower left corner.</summary>
    public Vector2 GetAnchorPositionSS()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return area.LocalToScreen(Vector2.Zero);
        var camera = space == AnchorReplicationSpace.World ? ArenaCamera : World.Stage.MainCamera;
        return camera?.WorldToScreen(Object.Position) is { } point ? new(point.X, point.Y) : Vector2.Zero;
    }

    /// <summary>The position in world space (WS), the 3D arena.</summary>
    public Vector3 GetAnchorPositionWS() =>
        space == AnchorReplicationSpace.World ? Object.Position : ConvertSSPositionToWS();

    /// <summary>The point of the arena that the player sees behind this marker.</summary>
    public Vector3 ConvertSSPositionToWS()
    {
        if (ArenaCamera is not { } camera)
            return Vector3.Zero;
        var ray = camera.ScreenToRay(GetAnchorPositionSS());
        return World.Colliders.Raycast(ray, uint.MaxValue, MaxRaycastDistance)?.Point
            ?? ray.Intersect(Vector3.Zero, Vector3.UnitY)
            ?? ray.Origin + ray.Direction;
    }

    /// <summary>The marked area relative to the marker, for overlays that cover it.</summary>
    public Rect GetSSRect() => Get<RectTransform>()?.Rect ?? new Rect(Vector2.Zero, new(DefaultSize));

    /// <summary>The screen area of the whole marked object. The marker itself may be at its edge.</summary>
    internal Rect GetObjectAreaSS()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return ScreenAreas.GetScreenArea(area);
        if (ArenaCamera is { } arenaCamera && Object.GetInParents<BoxCollider>() is { } collider)
            // Enlarged cards and the numbers of a fighter extend beyond the collider, so they are included too.
            return ScreenAreas.BoundsOf([.. ScreenAreas.GetTopCorners(collider, arenaCamera),
                .. Object.GetInParents<CardAnchorSet>()?.cardAnchors.Select(static marker =>
                    marker.GetAnchorPositionSS())
                    ?? [],
                .. Object.GetInParents<BoardCreature>()?.cardRender is { } fighter
                    ? GetCorners(fighter.attackIcon).Concat(GetCorners(fighter.healthIcon)) : []]);
        var position = GetAnchorPositionSS();
        return new(position, position);

        static Vector2[] GetCorners(Graphic icon) =>
            ScreenAreas.GetScreenArea(icon.RectTransform) is var area ? [area.Min, area.Max] : [];
    }

    protected override void Start()
    {
        if (registerOnStart)
            ManualRegister();
    }

    protected override void OnDestroy() => Deregister();
}
