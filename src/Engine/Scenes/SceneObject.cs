/*
 * Forms the tree of a scene, in which each object has a local transform, children and components.
 * World values are derived from the local ones through the parents, and the matrix is cached until
 * MarkMoved invalidates it for the whole subtree. Activity also flows downwards: UpdateIsActive
 * combines activeSelf with the parent's IsActive, refreshes the components and then visits the
 * children. Siblings picks its list by Parent and Scene, so code that changes either must leave
 * the old list first and join the new one afterwards.
 */
namespace Korvu.Engine.Scenes;

/// <summary>Coordinates are left-handed, with y up and z forward.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool activeSelf = true;
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 worldMatrix;
    bool isWorldMatrixOutdated = true;

    public SceneObject(string name, SceneObject? parent = null, bool active = true)
    {
        Name = name;
        activeSelf = active;
        // Scene and Parent must be set before Siblings is used, because they decide which list it
        // returns.
        Scene = parent?.Scene ?? World.Current.ActiveScene;
        Parent = parent;
        Siblings.Add(this);
        // A missing parent counts as active. There are no components to refresh yet, so the value
        // is set directly.
        IsActive = active && parent is not { IsActive: false };
        MarkSiblingsChanged();
    }

    public string Name { get; set; }

    public int Layer { get; set; }

    public Scene Scene { get; private set; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>False if the object or one of its parents is deactivated.</summary>
    public bool IsActive { get; private set; }

    public bool IsActiveSelf => activeSelf;

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            Siblings.Remove(this);
            // The object is already out of the list, so Count is the last valid position. With
            // three siblings, the value 9 is clamped to 2, which is the end.
            Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            MarkSiblingsChanged();
        }
    }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        // The product applies the local rotation first and the parent's second. The setter solves
        // the same equation for the local rotation, by putting the parent's inverse in front.
        get => Parent is null ? localRotation : Quaternion.Normalize(Parent.Rotation * localRotation);
        set => LocalRotation = Parent is null ? value
            : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Matrix4x4 WorldMatrix
    {
        get
        {
            if (isWorldMatrixOutdated)
            {
                // The factors apply from left to right: scale, rotation, translation, then the
                // parent. A local x of 1 below an unrotated parent with scale 2 at x = 10 ends up
                // at 1 * 2 + 10 = 12.
                worldMatrix = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation)
                    * Matrix4x4.CreateTranslation(localPosition);
                if (Parent is not null)
                    worldMatrix *= Parent.WorldMatrix;
                isWorldMatrixOutdated = false;
            }
            return worldMatrix;
        }
    }

    /// <summary>Increases when this object or one of its parents moves.</summary>
    public int MoveCount { get; private set; }

    /// <summary>Increases when children are added, removed, reordered, activated or deactivated.</summary>
    public int ChildrenVersion { get; private set; }

    List<SceneObject> Siblings => Parent is null ? Scene.RootObjects : Parent.children;

    public void SetLocalTransform(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        (localPosition, localRotation, localScale) = (position, rotation, scale);
        MarkMoved();
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    /// <summary>
    /// A scale of 0 on this object or one of its parents leaves the matrix without an inverse, and
    /// the result is then zero.
    /// </summary>
    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed)
            return;
        activeSelf = active;
        // The parent's version rises even if IsActive stays the same because the parent itself is
        // inactive.
        MarkSiblingsChanged();
        UpdateIsActive();
    }

    public void SetParent(SceneObject? parent, bool keepWorldPose = true)
    {
        // The walk begins with the new parent itself and runs before anything changes, so a
        // refused call leaves the tree as it was.
        for (var ancestor = parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == this)
                throw new InvalidOperationException($"'{Name}' cannot hang below itself.");

        // The world pose depends on the old parent, so it is read before the object leaves it.
        var (position, rotation) = (Position, Rotation);
        Siblings.Remove(this);
        // This call counts for the old parent, and the one after Siblings.Add for the new parent.
        MarkSiblingsChanged();
        Parent = parent;
        // Without a new parent, the object becomes a root of the scene it is already in.
        if (parent is not null)
            SetScene(parent.Scene);
        Siblings.Add(this);
        MarkSiblingsChanged();
        MarkMoved();
        // Only position and rotation are kept. The local scale is unchanged, so the object's size
        // in the world can differ below a scaled parent.
        if (keepWorldPose)
            (Position, Rotation) = (position, rotation);
        // This comes last, so that component code called from here sees the final parent and pose.
        UpdateIsActive();
    }

    /// <summary>Has no effect on an object with a parent.</summary>
    public void KeepAcrossScenes()
    {
        if (Parent is not null)
            return;
        // Scene.RootObjects is a different list before and after SetScene. Loading another scene
        // does not unload the persistent one.
        Scene.RootObjects.Remove(this);
        SetScene(Scene.World.PersistentScene);
        Scene.RootObjects.Add(this);
    }

    /// <param name="setUp">Called before the new component's OnCreate and OnEnable.</param>
    public T Add<T>(Action<T>? setUp = null) where T : Component, new()
    {
        var component = new T();
        // Attaching comes first, so that setUp can already use the component's Object. It throws
        // if this object is destroyed.
        Attach(component);
        setUp?.Invoke(component);
        component.Refresh();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>
    /// An object counts as being within itself.
    /// </summary>
    public bool IsWithin(SceneObject other) => this == other || Parent?.IsWithin(other) == true;

    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    public T? GetInChildren<T>(bool includeInactive = false) where T : class =>
        GetAllInChildren<T>(includeInactive).FirstOrDefault();

    /// <summary>The search starts with this object, and visits parents before their children.</summary>
    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        // The search is lazy and walks the lists themselves, so changing components or children
        // during the enumeration can make it throw. Callers that do so should copy the results
        // first, as World.Dispose does.
        if (!includeInactive && !IsActive)
            yield break;
        foreach (var component in components)
            if (component is T found)
                yield return found;
        foreach (var child in children)
            foreach (var found in child.GetAllInChildren<T>(includeInactive))
                yield return found;
    }

    public SceneObject? Find(string path)
    {
        SceneObject? found = this;
        // Each part of the path names a direct child of the object found before, whether active or
        // not. "Arm/Hand" finds Hand below Arm, and a missing part makes the result null.
        foreach (var name in path.Split('/'))
            found = found?.children.Find(child => child.Name == name);
        return found;
    }

    /// <param name="after">The delay in seconds. At 0, the object exists until the end of the frame.</param>
    public void Destroy(float after = 0) => Scene.World.DestroyLater(this, after);

    public void DestroyNow()
    {
        // A delayed destruction can come due after the object is already gone, and then has no
        // effect.
        if (IsDestroyed)
            return;
        // The whole subtree is deactivated while it is still intact. Only then are the children
        // destroyed, and after them this object's components.
        activeSelf = false;
        UpdateIsActive();
        while (children.Count > 0)
            children[^1].DestroyNow();
        for (var i = components.Count - 1; i >= 0; i--)
            components[i].TearDown();
        // The getter stores the matrix, so that Position is still correct after the object has lost its parent.
        _ = WorldMatrix;
        Siblings.Remove(this);
        MarkSiblingsChanged();
        // Siblings and MarkSiblingsChanged still needed the parent, so it is cleared only after
        // them.
        Parent = null;
        IsDestroyed = true;
    }

    internal void RemoveComponent(Component component)
    {
        component.TearDown();
        components.Remove(component);
    }

    void Attach(Component component)
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        component.Object = this;
        components.Add(component);
    }

    void UpdateIsActive()
    {
        var active = activeSelf && Parent is not { IsActive: false };
        if (active == IsActive)
            return;
        // The new state is stored before the loops. If component code changes it again, a nested
        // call handles the newer state, and the loop conditions end this outdated run.
        IsActive = active;
        // Refresh can call OnCreate, OnEnable or OnDisable. They may change the components, the children and IsActive.
        for (var i = 0; i < components.Count && IsActive == active; i++)
        {
            components[i].Refresh();
            if (!active)
                Scene.World.Routines.StopAll(components[i]);
        }
        for (var i = 0; i < children.Count && IsActive == active; i++)
            children[i].UpdateIsActive();
    }

    void MarkMoved()
    {
        MoveCount++;
        isWorldMatrixOutdated = true;
        foreach (var child in children)
            child.MarkMoved();
    }

    void MarkSiblingsChanged()
    {
        if (Parent is not null)
            Parent.ChildrenVersion++;
    }

    /// <summary>
    /// This changes only the Scene of the subtree. Moving the root between the lists is left to the
    /// caller.
    /// </summary>
    void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in children)
            child.SetScene(scene);
    }
}
