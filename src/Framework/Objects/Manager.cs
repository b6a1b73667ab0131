/*
 * Gives a component type one static access point. OnCreate registers the object, initialises it
 * and keeps it across scene changes. If Instance is read before that, the getter searches the
 * current world, logs an error and initialises the object early, or returns null if there is none.
 */
namespace Quorvell;

/// <summary>Currently unused.</summary>
public abstract class Manager : Component
{
    protected abstract void Initialise();

    public abstract void Save();

    public abstract class ManagerBase<T> : Manager where T : ManagerBase<T>
    {
        static T? instance;

        public static bool HasInstance => instance.IsAlive();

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
            // Set before Initialise, so that code run from there can already use Instance, and
            // before DontDestroy, which compares against it.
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
