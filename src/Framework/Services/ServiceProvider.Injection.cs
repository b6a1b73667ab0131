using System.Reflection;

namespace Quorvell.GameFramework;

// Assigns services to fields. A class lists the services that it needs in the attributes DependsOn, Inject and
// InjectOptional.
public sealed partial class ServiceProvider
{
    const BindingFlags StaticFieldFlags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static void InjectServicesDependencies(IService _service, bool _dependsOn) =>
        Inject(_service.GetType(), _service, StaticFieldFlags | BindingFlags.Instance, _dependsOn);

    static void InjectStaticServiceDependencies(Type _type, bool _dependsOn) =>
        Inject(_type, null, StaticFieldFlags, _dependsOn);

    /// <summary>
    /// Assigns the services that the type lists in <see cref="DependsOnAttribute"/> or, if
    /// <paramref name="dependsOn"/> is false, in <see cref="InjectAttribute"/>. In both cases, also assigns those in
    /// <see cref="InjectOptionalAttribute"/> that exist.
    /// </summary>
    static void Inject(Type type, object? target, BindingFlags fieldFlags, bool dependsOn)
    {
        var required = dependsOn ? ServiceTypesAttribute.GetTypes<DependsOnAttribute>(type)
            : ServiceTypesAttribute.GetTypes<InjectAttribute>(type);
        var optional = ServiceTypesAttribute.GetTypes<InjectOptionalAttribute>(type);
        if (required.Count + optional.Count == 0)
            return;

        foreach (var field in type.GetFields(fieldFlags))
        {
            var isRequired = required.Contains(field.FieldType);
            if (!isRequired && !optional.Contains(field.FieldType))
                continue;
            if (field.IsInitOnly)
                throw new InvalidOperationException(
                    $"Injectable field {field.Name} on {field.DeclaringType!.FullName} cannot be readonly");
            field.SetValue(target, isRequired ? GetService(field.FieldType) : TryGetService(field.FieldType));
        }
    }
}
