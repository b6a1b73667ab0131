namespace Quorvell;

/// <summary>Currently unused: the game uses <c>MonoSingleton</c>.</summary>
public abstract class Manager : Component
{
    protected abstract void Initialise();

    public abstract void Save();

    /// <summary>
    /// A component that all classes can reach through <see cref="Instance"/>. If there are several, this is the newest
    /// one.
    /// </summary>
    public abstract class ManagerBase<T> : Manager where T : ManagerBase<T>
    {
        static T? instance;

        public static bool HasInstance => instance.IsAlive();

        /// <summary>
        /// The manager. If it has not been initialised yet, it is initialised now, and an error is logged.
        /// </summary>
        public static T? Instance
        {
            get
            {
                if (HasInstance)
                    return instance;
                instance = World.Current.Find<T>();
                if (instance is null)
                {
                    QVLog.Error($"You are trying to call upon the instance of {typeof(T).Name}, "
                        + "but it does not exist in the scene. "
                        + "You'll need to add it manually first.");
                    return null;
                }
                QVLog.Error($"You are trying to call upon the instance of {typeof(T).Name} too early. "
                    + "It has not been initialised yet.");
                instance.Initialise();
                return instance;
            }
        }

        protected override void OnCreate()
        {
            instance = (T)this;
            Initialise();
            DontDestroy();
        }

        protected void DontDestroy()
        {
            if (instance == this)
                Object.KeepAcrossScenes();
        }
    }
}
