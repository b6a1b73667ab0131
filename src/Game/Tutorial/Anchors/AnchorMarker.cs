using Korvu.Engine.Colliders;
using Korvu.Environment;
using Korvu.Game.Tutorial.Overlays;

namespace Korvu.Game.Tutorial.Anchors;

/// <summary>
/// Marks a place to which the tutorial can point. In names, SS stands for screen space and WS for world space.
/// </summary>
public sealed class AnchorMarker : Component
{
    const float MaxRaycastDistance = 50, DefaultRectSize = 150;

    public OverlayAnchor anchor;
    public AnchorReplicationSpace space;

    /// <summary>Currently unused. If set, Register copies it to InstanceID.</summary>
    public string instanceID = "";
    public bool registerOnStart = true;

    /// <summary>The id of the card that the marker is on, or empty if it is not on a card.</summary>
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
        // If the card is visible twice, only the marker on the newer copy is still in the registry.
        if (registered && AnchorRegistry.TryGetAnchorMarker(anchor, out var registeredMarker, InstanceID)
            && registeredMarker == this)
            AnchorRegistry.DeregisterAnchor(anchor, this, InstanceID);
        registered = false;
    }

    public Vector2 GetAnchorPositionSS()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return area.LocalToScreen(Vector2.Zero);
        var camera = space == AnchorReplicationSpace.World ? ArenaCamera : World.Stage.MainCamera;
        return camera?.WorldToScreen(Object.Position) is { } point ? new(point.X, point.Y) : Vector2.Zero;
    }

    public Vector3 GetAnchorPositionWS() =>
        space == AnchorReplicationSpace.World ? Object.Position : ConvertSSPositionToWS();

    public Vector3 ConvertSSPositionToWS()
    {
        if (ArenaCamera is not { } camera)
            return Vector3.Zero;
        var ray = camera.ScreenToRay(GetAnchorPositionSS());
        return World.Colliders.Raycast(ray, mask: uint.MaxValue, MaxRaycastDistance)?.Point
            ?? ray.IntersectPlane(Vector3.Zero, planeNormal: Vector3.UnitY)
            ?? ray.Origin + ray.Direction;
    }

    /// <summary>The marked area, relative to the marker's position and not to the screen.</summary>
    public Rect GetSSRect() => Get<RectTransform>()?.Rect ?? new Rect(Vector2.Zero, new(DefaultRectSize));

    /// <summary>The area of the screen that the whole marked object covers.</summary>
    internal Rect GetObjectArea()
    {
        if (space == AnchorReplicationSpace.Screen && Get<RectTransform>() is { } area)
            return ScreenAreas.GetScreenArea(area);
        if (ArenaCamera is { } arenaCamera && Object.GetInParents<BoxCollider>() is { } collider)
        {
            // An enlarged card extends beyond its collider, but has markers at its edges. The icons of a fighter's
            // attack and life extend beyond the collider as well.
            IEnumerable<Vector2> cardAnchorPositions = Object.GetInParents<CardAnchorSet>()?.cardAnchors
                .Select(static marker => marker.GetAnchorPositionSS()) ?? [];
            IEnumerable<Vector2> statIconCorners = Object.GetInParents<BoardCreature>()?.cardRender is { } cardFace
                ? GetCorners(cardFace.attackIcon).Concat(GetCorners(cardFace.healthIcon)) : [];
            return ScreenAreas.BoundsOf(
                [.. ScreenAreas.GetTopFaceOnScreen(collider, arenaCamera), .. cardAnchorPositions, .. statIconCorners]);
        }
        var position = GetAnchorPositionSS();
        return new(position, position);

        static Vector2[] GetCorners(Graphic icon)
        {
            var iconArea = ScreenAreas.GetScreenArea(icon.RectTransform);
            return [iconArea.Min, iconArea.Max];
        }
    }

    protected override void Start()
    {
        if (registerOnStart)
            ManualRegister();
    }

    protected override void OnDestroy() => Deregister();
}
