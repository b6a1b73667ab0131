using System.Reflection;

namespace Quorvell.GameFramework;

// Assigns services to the fields of classes that request them with attributes. Each class gets them in two steps:
// first those of DependsOn, and when all services have completed InitEssentials, those of Inject. Both steps include
// InjectOptional.
public sealed partial class ServiceProvider
{
    const BindingFlags StaticFieldFlags = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    static void InjectServicesDependencies(IService _service, bool _isFirstInjection) =>
        Inject(_service.GetType(), _service, StaticFieldFlags | BindingFlags.Instance, _isFirstInjection);

    static void InjectStaticServiceDependencies(Type _type, bool _isFirstInjection) =>
        Inject(_type, null, StaticFieldFlags, _isFirstInjection);

    static void Inject(Type type, object? target, BindingFlags fieldFlags, bool isFirstInjection)
    {
        var required = isFirstInjection ? ServiceReferenceAttribute.GetTypes<DependsOnAttribute>(type)
            : ServiceReferenceAttribute.GetTypes<InjectAttribute>(type);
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
