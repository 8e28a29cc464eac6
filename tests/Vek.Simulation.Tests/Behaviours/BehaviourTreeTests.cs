using Vek.Simulation.Behaviours;
using Vek.Simulation.Unplaced;
using Parallel = Vek.Simulation.Behaviours.Parallel;

namespace Vek.Simulation.Tests.Behaviours;

public sealed class BehaviourTreeTests
{
    private readonly List<string> _trace = [];

    public static TheoryData<Type, string, string> Composites { get; } = new()
    {
        // Each child's result per tick (Success, Fail, Running, restarT), then the expected trace: "a+" enters, "a-" exits.
        { typeof(Selector), "FFF RSS", "a+ a a- b+ b Running | b Success | b- a+ a a- b+ b Success" },
        { typeof(Selector), "FFF FFF", "a+ a a- b+ b b- Fail | a+ a a- b+ b b- Fail | a+ a a- b+ b b- Fail" },
        { typeof(Sequence), "SSS RSF", "a+ a a- b+ b Running | b b- Success | a+ a a- b+ b Fail" },
        { typeof(Sequence), "TFS SSS", "a+ a Restart | a Fail | a a- b+ b b- Success" },
        { typeof(MemorylessSelector), "FFF RSF", "a b Running | a b Success | a b Fail" },
        { typeof(MemorylessSequence), "SSF RSS", "a b Running | a b Success | a Fail" },
        { typeof(Parallel), "RRR RSF", "a+ a b+ b Running | a b a- b- Success | a+ a b+ b a- b- Fail" },
        { typeof(Parallel), "SRT RRR", "a+ a a- Success | a+ a b+ b Running | a a- b- Restart" },
    };

    [Theory]
    [MemberData(nameof(Composites))]
    public void Each_composite_ticks_its_children_in_its_own_order(Type kind, string answers, string expected)
    {
        var composite = (Composite)Activator.CreateInstance(kind)!;
        Assert.Equal(Result.Fail, composite.Process());
        composite.Add(Child("a", answers[..3]), Child("b", answers[4..]));

        Assert.Equal(expected, Play(composite, ticks: 3));
    }

    [Fact]
    public void A_condition_changes_between_its_children()
    {
        var isHurt = false;
        var tree = new Condition { ConditionHandler = () => isHurt };
        Assert.Equal(Result.Fail, tree.Process());
        tree.Add(Child("hide", "RRR"));
        Assert.Equal("Fail", Play(tree, ticks: 1));

        tree.Add(Child("fight", "RRR"));
        Assert.Equal("fight+ fight Running", Play(tree, ticks: 1));
        isHurt = true;
        Assert.Equal("fight- hide+ hide Running", Play(tree, ticks: 1));
        tree.OnExit();
        Assert.Equal("hide-", Assert.Single(_trace));
        Assert.Equal(
            "Cannot contain more than 2 nodes", Assert.Throws<NotSupportedException>(() => tree.Add(Child("c", ""))).Message);
    }

    [Theory]
    [InlineData(0, 3, 1, 0, 750, 250)]
    [InlineData(0, 0, 0, 1000, 0, 0)]
    public void A_choice_is_drawn_in_proportion_to_its_weight(int a, int b, int c, int timesA, int timesB, int timesC)
    {
        Random.Instance.Reseed(5);
        var chosen = new int[3];
        var tree = new UtilityRandomSelector(new Recheck());
        foreach (var (index, worth) in new[] { a, b, c }.Index())
        {
            tree.Add(new UtilityNode(new UtilityProvider(() => worth))
            {
                new DelegateValue(() =>
                {
                    chosen[index]++;
                    return Result.Success;
                }),
            });
        }

        for (var i = 0; i < 1000; i++)
            tree.Update();

        Assert.All(chosen.Zip([timesA, timesB, timesC]), times => Assert.InRange(times.First, times.Second - 40, times.Second + 40));
    }

    [Fact]
    public void A_choice_lasts_until_it_is_time_to_choose_again()
    {
        var worth = 1f;
        var recheck = new Recheck();
        var tree = new UtilityRandomSelector(recheck)
        {
            new UtilityNode(new UtilityProvider(() => worth)) { Child("a", "RRRR") },
            new UtilityNode(new UtilityProvider(() => 1 - worth)) { Child("b", "RRRR") },
        };

        Assert.Equal("a+ a Running", Play(tree, ticks: 1));
        worth = 0;
        Random.Instance.Reseed(5);
        Assert.Equal("a Running", Play(tree, ticks: 1));
        recheck.NeedRecheck = true;
        Assert.Equal("a- b+ b Running", Play(tree, ticks: 1));
        Assert.Equal(
            "Can use only UtilityNode as child", Assert.Throws<NotSupportedException>(() => tree.Add(Child("c", ""))).Message);
    }

    [Fact]
    public void Decorators_change_a_childs_result()
    {
        var inverter = new Inverter { Child("a", "SFRT") };
        Assert.Equal("a Fail | a Success | a Running | a Restart", Play(inverter, ticks: 4));
        var setter = new ResultSetter(Result.Running) { Child("b", "SF") };
        Assert.Equal("b Running | b Running", Play(setter, ticks: 2));
        Assert.Throws<ArgumentOutOfRangeException>(() => new Inverter { new ResultValue((Result)9) }.Process());
        Assert.Throws<InvalidOperationException>(() => new ResultValue(Result.Fail).AddChild(setter));
    }

    private string Play(Node tree, int ticks)
    {
        for (var i = 0; i < ticks; i++)
        {
            if (i > 0)
                _trace.Add("|");

            _trace.Add(tree.Process().ToString());
        }

        var trace = string.Join(' ', _trace);
        _trace.Clear();
        return trace;
    }

    private Child Child(string name, string answers) => new(name, answers, _trace);
}

/// <summary>A leaf node that records its calls and returns scripted results.</summary>
internal sealed class Child(string name, string answers, List<string> trace) : EndPoint
{
    private int _next;

    public override void OnEnter()
    {
        base.OnEnter();
        trace.Add(name + "+");
    }

    public override void OnExit()
    {
        base.OnExit();
        trace.Add(name + "-");
    }

    public override Result Process()
    {
        trace.Add(name);
        return answers[_next++] switch
        {
            'S' => Result.Success,
            'F' => Result.Fail,
            'R' => Result.Running,
            _ => Result.Restart,
        };
    }
}

internal sealed class Recheck : IRecheckUtility
{
    public bool NeedRecheck { get; set; }

    public void Reset()
    {
    }
}
