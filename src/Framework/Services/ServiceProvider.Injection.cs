/*
 * Matches each field's exact type against the types listed in the attributes of its class. Both
 * entry points lead to Inject and differ only in the target and in whether instance fields count.
 * A required service must be registered by the time of the call, because GetService throws for a
 * missing one.
 */
using System.Reflection;

namespace Quorvell.GameFramework;

// Assigns services to the fields of classes that request them with attributes.
public sealed partial class ServiceProvider
{
    const BindingFlags StaticFieldFlags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static void InjectServicesDependencies<T>(IService _service) where T : ServiceReferenceAttribute =>
        Inject<T>(_service.GetType(), _service, StaticFieldFlags | BindingFlags.Instance);

    static void InjectStaticServiceDependencies<T>(Type _type) where T : ServiceReferenceAttribute =>
        Inject<T>(_type, null, StaticFieldFlags);

    static void Inject<T>(Type type, object? target, BindingFlags fieldFlags) where T : ServiceReferenceAttribute
    {
        var required = ServiceReferenceAttribute.GetTypes<T>(type);
        // Optional types are handled whatever T is. A service's optional field can therefore get
        // null in the DependsOn pass and its service in the later Inject pass.
        var optional = ServiceReferenceAttribute.GetTypes<InjectOptionalAttribute>(type);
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
