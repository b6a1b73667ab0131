namespace Quorvell;

/// <summary>
/// Something that a scene has one of, found by its type. The last one created takes the place; the others live on.
/// Idle: <c>MonoSingleton</c> holds what there is one of.
/// </summary>
public abstract class Manager : Component
{
    protected abstract void Initialise();

    public abstract void Save();

    public abstract class ManagerBase<T> : Manager where T : ManagerBase<T>
    {
        static T? instance;

        public static bool HasInstance => instance.IsAlive();

        /// <summary>
        /// Initialises one that has not been created yet, and complains, since whoever asks so early may get half of
        /// it.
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
                    QVLog.Error($"You are trying to call upon the instance of {typeof(T).Name}, but it does not exist in the scene. "
                        + "You'll need to add it manually first.");
                    return null;
                }
                QVLog.Error($"You are trying to call upon the instance of {typeof(T).Name} too early. It has not been initialised yet.");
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
