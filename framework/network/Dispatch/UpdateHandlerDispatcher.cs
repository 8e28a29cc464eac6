using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Network.Dispatch;

/// <summary>
/// Marks a method that its owner's fiber calls periodically. It takes no parameters, or the milliseconds since the last call.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UpdateHandlerAttribute : Attribute
{
    public const long MinUpdatePeriod = 30;

    public UpdateHandlerAttribute(long updatePeriod, bool accurate = false)
    {
        if (updatePeriod < MinUpdatePeriod)
            Log.Warning($"Found a method with a refresh rate less than {MinUpdatePeriod}ms, check this");

        UpdatePeriod = Math.Max(updatePeriod, MinUpdatePeriod);
        Accurate = accurate;
    }

    /// <summary>Interval between calls in milliseconds.</summary>
    public long UpdatePeriod { get; }

    /// <summary>When true, a call is made even if no time has elapsed since the previous one.</summary>
    public bool Accurate { get; }
}

/// <summary>Schedules an object's <see cref="UpdateHandlerAttribute"/> methods on a fiber. They run until the fiber stops.</summary>
public sealed class UpdateHandlerDispatcher : BaseHandlerDispatcher
{
    public void AttachHandlersToObject(object target, Fiber fiber)
    {
        foreach (var (method, attribute) in MarkedMethods<UpdateHandlerAttribute>(target))
        {
            var (period, accurate) = (attribute.UpdatePeriod, attribute.Accurate);
            switch (method.GetParameters())
            {
                case [{ ParameterType: var type }] when type == typeof(int):
                    fiber.ScheduleOnInterval(method.CreateDelegate<Action<int>>(target), period, period, accurate);
                    break;

                case [_]:
                    Log.Error($"Parameter of UpdateHandler funtion must be int or empty {target.GetType().FullName} {method.Name}");
                    break;

                default:
                    fiber.ScheduleOnInterval(method.CreateDelegate<Action>(target), period, period, accurate);
                    break;
            }
        }
    }
}
